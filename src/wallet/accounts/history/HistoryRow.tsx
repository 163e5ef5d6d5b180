/*
 * Draws one payment as a single button, with an icon, a title over a note, and the amount at the
 * end. The texts arrive ready to show; nothing is formatted or translated here.
 */
import { AppIcon, type IconName } from '../../../widgets/icons/AppIcon';
import { IconMark } from '../../../widgets/icons/IconMark';
import styles from './HistoryRow.module.css';

interface HistoryRowProps {
  icon: IconName;
  title: string;
  note: string;
  amount: string;
  /**
   * Picks the style of the amount and nothing else, so a sign must already be in the text; left
   * out, it counts as not received.
   */
  isReceived?: boolean;
  onTap: () => unknown;
}

/** A payment among others; a tap tells more about it. */
export function HistoryRow({ icon, title, note, amount, isReceived, onTap }: HistoryRowProps) {
  return (
    <button type="button" class={styles.row} onClick={onTap}>
      <IconMark>
        <AppIcon name={icon} size={20} />
      </IconMark>
      <span class={styles.what}>
        <span class={styles.title}>{title}</span>
        <span class={styles.note}>{note}</span>
      </span>
      <strong class={isReceived ? styles.received : styles.amount}>{amount}</strong>
    </button>
  );
}
