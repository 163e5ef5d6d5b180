import { AppIcon, type IconName } from '../icons/AppIcon';
import { ActionButton } from '../sheets/ActionButton';
import { QrCamera } from './QrCamera';
import styles from './QrScannerPanel.module.css';

interface QrScannerPanelProps {
  /** Called once: with the text of a code, or with nothing when the customer wants to go on without the camera. */
  onResult: (text?: string) => void;
  /** Names the way on without the camera, such as typing the code. */
  label: string;
  icon: IconName;
}

/** Stands in the place of a form while it reads a code. `scanQrCode` does the same over the whole screen. */
export function QrScannerPanel({ onResult, label, icon }: QrScannerPanelProps) {
  return (
    <div class={styles.panel}>
      <QrCamera onCode={({ text }) => onResult(text)} onGone={() => onResult()} />
      <div class={styles.way}>
        <ActionButton
          filled
          isLarge
          icon={<AppIcon name={icon} size={20} />}
          label={label}
          onTap={() => onResult()}
        />
      </div>
    </div>
  );
}
