/*
 * Shows a panel in the middle with one button for each action and waits until it closes. The
 * answer tells that some button was tapped, not which one, so a caller that needs to know must
 * note it in `onTap`.
 */
import { IconMark } from '../icons/IconMark';
import { ActionButton } from '../sheets/ActionButton';
import { openPanel } from '../sheets/openPanel';
import styles from './showChoiceDialog.module.css';

interface DialogAction {
  /**
   * Also the key of its button, so two actions of one dialog must not share a label.
   */
  label: string;
  onTap?: () => unknown;
}

interface ChoiceDialog {
  title: string;
  subtitle?: string;
  message: string;
  /**
   * The last one is drawn filled: of two, the one at index 1.
   */
  actions: readonly DialogAction[];
}

/** A small card in the middle of the screen. Answers true once an action was tapped, false when it was left by the back gesture. */
export async function showChoiceDialog({
  title,
  subtitle,
  message,
  actions,
}: ChoiceDialog): Promise<boolean> {
  const card = openPanel<boolean>(
    (layer) => {
      // The callback runs in the same turn as the close, so what it sets at once is there before
      // the caller's `await` goes on. `askForTap` needs this for its `isOpened`.
      const choose = (action: DialogAction) => {
        layer.close(true);
        return action.onTap?.();
      };
      return (
        <div class={styles.choice}>
          <IconMark icon="information" size={48} />
          <h2>{title}</h2>
          {subtitle && <p class={styles.subtitle}>{subtitle}</p>}
          <p>{message}</p>
          <div class={styles.actions}>
            {actions.map((action, index) => (
              <ActionButton
                key={action.label}
                label={action.label}
                filled={index === actions.length - 1}
                onTap={() => choose(action)}
              />
            ))}
          </div>
        </div>
      );
    },
    { placement: 'middle', isDismissible: false, label: title },
  );
  return (await card.result) ?? false;
}
