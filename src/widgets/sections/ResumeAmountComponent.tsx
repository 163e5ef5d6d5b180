import { formatMoney } from '../format/formatMoney';
import { AppImage } from '../images/AppImage';
import styles from './ResumeAmountComponent.module.css';

interface ResumeAmountComponentProps {
  /** As `AppImage` takes it. */
  icon: string;
  label: string;
  amount: number;
  decimalDigits?: number;
}

/** One of the amounts of a payment: what it is for, and how much. */
export function ResumeAmountComponent({ icon, label, amount, decimalDigits }: ResumeAmountComponentProps) {
  return (
    <div class={styles.row}>
      <AppImage source={icon} size={20} color="var(--color-primary-text)" />
      <span class={styles.label}>{label}</span>
      <strong class={styles.amount}>{formatMoney(amount, { decimalDigits })}</strong>
    </div>
  );
}
