import type { ComponentChildren } from 'preact';
import { type Detail, DetailRows } from './DetailRows';
import styles from './FactSheet.module.css';

interface FactSheetProps {
  title: string;
  amount: string;
  facts: readonly Detail[];
  /** What can be done about it. */
  children?: ComponentChildren;
}

/** One operation and all that there is to know about it. */
export function FactSheet({ title, amount, facts, children }: FactSheetProps) {
  return (
    <div class={styles.sheet}>
      <h2 class={styles.title}>{title}</h2>
      <strong class={styles.amount}>{amount}</strong>
      <dl class={styles.facts}>
        <DetailRows details={facts} />
      </dl>
      {children && <div class={styles.actions}>{children}</div>}
    </div>
  );
}
