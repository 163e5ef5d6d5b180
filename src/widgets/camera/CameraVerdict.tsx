import type { ComponentChildren } from 'preact';
import { translate } from '../../core/translations/translate';
import { ActionButtonRow } from '../sheets/ActionButtonRow';
import { CameraPanel } from './CameraPanel';
import styles from './CameraVerdict.module.css';

interface CameraVerdictProps {
  question: string;
  onClose: () => void;
  onAgain: () => void;
  onUse: () => void;
  /** What was taken. */
  children: ComponentChildren;
}

/** Lets the customer look at what the camera has taken before it counts. */
export function CameraVerdict({ question, onClose, onAgain, onUse, children }: CameraVerdictProps) {
  const verdict = (
    <div class={styles.verdict}>
      <ActionButtonRow
        quitLabel={translate('CAMERA.AGAIN')}
        continueLabel={translate('CAMERA.USE')}
        onQuit={onAgain}
        onContinue={onUse}
      />
    </div>
  );
  return (
    <CameraPanel hint={question} onClose={onClose} buttons={verdict}>
      <div class={styles.shot}>{children}</div>
    </CameraPanel>
  );
}
