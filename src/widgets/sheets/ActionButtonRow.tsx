import { backOrHome } from '../../core/navigation/navigation';
import { translate } from '../../core/translations/translate';
import { ActionButton } from './ActionButton';
import styles from './ActionButtonRow.module.css';

/** Which buttons an action bar shows. */
export type Buttons = 'both' | 'continue' | 'back';

export interface ActionButtonRowProps {
  buttons?: Buttons;
  continueLabel?: string;
  quitLabel?: string;
  continueDisabled?: boolean;
  /** The same for sheets, whose opener isn't drawn again. Asked anew when what it reads changes. */
  mayContinue?: () => boolean;
  /** While the promise it returns is pending, further taps are ignored. */
  onContinue?: () => unknown;
  onQuit?: () => unknown;
  continueFilled?: boolean;
  quitFilled?: boolean;
}

/** The quit button on the left and the continue button on the right, or one of them. */
export function ActionButtonRow({
  buttons = 'both',
  continueLabel = translate('CONTINUE_BUTTON'),
  quitLabel = translate('RESUME_QUIT_CHOICE'),
  continueDisabled = false,
  mayContinue = () => true,
  onContinue = () => {},
  onQuit = backOrHome,
  continueFilled = true,
  quitFilled = false,
}: ActionButtonRowProps) {
  const isDisabled = continueDisabled || !mayContinue();
  return (
    <div class={styles.row} data-only-back={buttons === 'back' || undefined}>
      {buttons !== 'continue' && <ActionButton label={quitLabel} filled={quitFilled} onTap={onQuit} />}
      {buttons !== 'back' && (
        <ActionButton
          label={continueLabel}
          filled={continueFilled}
          onTap={isDisabled ? undefined : onContinue}
        />
      )}
    </div>
  );
}
