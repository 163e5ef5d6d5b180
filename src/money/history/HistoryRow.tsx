import type { IconName } from '../../widgets/icons/AppIcon';
import { IconMark } from '../../widgets/icons/IconMark';
import { ListRow } from '../../widgets/sections/ListRow';
import styles from './HistoryRow.module.css';

interface HistoryRowProps {
  icon: IconName;
  title: string;
  note: string;
  amount: string;
  isReceived?: boolean;
  onTap: () => unknown;
}

/** A payment among others; a tap tells more about it. */
export function HistoryRow({ icon, title, note, amount, isReceived, onTap }: HistoryRowProps) {
  return (
    <ListRow
      mark={<IconMark icon={icon} />}
      title={title}
      note={note}
      end={<strong class={isReceived ? styles.received : styles.amount}>{amount}</strong>}
      onTap={onTap}
    />
  );
}
