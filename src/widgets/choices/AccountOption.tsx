import { formatMoney } from '../format/formatMoney';
import styles from './AccountOption.module.css';

interface AccountOptionProps {
  /** Options of one group exclude each other. */
  group: string;
  label: string;
  /** Nothing while the balance is not to be seen. */
  amount?: number;
  isSelected: boolean;
  disabled?: boolean;
  onSelect?: () => void;
}

/** One of the customer's accounts to choose from, with what it holds. */
export function AccountOption({ group, label, amount, isSelected, disabled, onSelect }: AccountOptionProps) {
  return (
    <label class={styles.option}>
      <input type="radio" name={group} checked={isSelected} disabled={disabled} onChange={onSelect} />
      <span class={styles.name}>{label}</span>
      {amount !== undefined && <strong class={styles.amount}>{formatMoney(Math.max(0, amount))}</strong>}
    </label>
  );
}
