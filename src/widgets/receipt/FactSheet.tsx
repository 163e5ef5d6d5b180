import type { ComponentChildren } from 'preact';
import styles from './FactSheet.module.css';
import { RecapRow } from './RecapRow';

interface FactSheetProps {
  title: string;
  amount: string;
  /** Each with its label; those without a text are left out. */
  facts: readonly (readonly [label: string, text: string | undefined])[];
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
        {facts.map(
          ([label, text]) =>
            text && (
              <RecapRow key={label} label={label}>
                {text}
              </RecapRow>
            ),
        )}
      </dl>
      {children && <div class={styles.actions}>{children}</div>}
    </div>
  );
}
