import type { ComponentChildren } from 'preact';
import type { Layer } from '../../core/navigation/PageStack';
import { translate } from '../../core/translations/translate';
import { HeaderButton } from '../frames/HeaderButton';
import { ensureCameraPermission } from '../permissions/ensureCameraPermission';
import { openPanel } from '../sheets/openPanel';
import styles from './CameraPanel.module.css';

interface CameraPanelProps {
  /** What to point the camera at. */
  hint: string;
  onClose: () => void;
  /** The camera's picture. */
  children: ComponentChildren;
  /** Lies beneath the picture. */
  buttons?: ComponentChildren;
}

/** The whole screen for the camera, with what it is wanted for above. */
export function CameraPanel({ hint, onClose, children, buttons }: CameraPanelProps) {
  return (
    <div class={styles.panel}>
      <div class={styles.head}>
        <p>{hint}</p>
        <HeaderButton icon="close" label={translate('CLOSE')} onTap={onClose} />
      </div>
      {children}
      <div class={styles.buttons}>{buttons}</div>
    </div>
  );
}

/** Opens what is drawn with the camera, if the customer lets the app use it. Gives what the layer is closed with. */
export async function openCameraPanel<T>(
  draw: (layer: Layer<T>) => ComponentChildren,
): Promise<T | undefined> {
  if (!(await ensureCameraPermission())) return undefined;
  return openPanel<T>(draw, { placement: 'full', isDismissible: false }).result;
}
