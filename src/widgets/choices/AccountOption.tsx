import type { ComponentChildren } from 'preact';
import { formatMoney } from '../format/formatMoney';
import styles from './AccountOption.module.css';

interface AccountOptionProps {
  /** Options of one group exclude each other. */
  group: string;
  /** What it is known by, such as a bank's logo. */
  mark?: ComponentChildren;
  label: string;
  /** Tells it from others of that name. */
  note?: string;
  /** Nothing while the balance is not to be seen. */
  amount?: number;
  isSelected: boolean;
  disabled?: boolean;
  onSelect?: () => void;
}

/** One of the customer's accounts to choose from, with what it holds. */
export function AccountOption(props: AccountOptionProps) {
  const { group, mark, label, note, amount, isSelected, disabled, onSelect } = props;
  return (
    <label class={styles.option}>
      <input type="radio" name={group} checked={isSelected} disabled={disabled} onChange={onSelect} />
      {mark}
      <span class={styles.name}>
        {label}
        {note && <span class={styles.note}>{note}</span>}
      </span>
      {amount !== undefined && <strong class={styles.amount}>{formatMoney(Math.max(0, amount))}</strong>}
    </label>
  );
}
