import type { ComponentChildren } from 'preact';
import styles from './BeneficiaryText.module.css';

interface BeneficiaryTextProps {
  name: string;
  number?: string;
  children?: ComponentChildren;
}

/** Who gets the money, so that a mistake is noticed: by name, or by number where there is none. */
export function BeneficiaryText({ name, number, children }: BeneficiaryTextProps) {
  return (
    <div class={styles.who}>
      {name && <p class={styles.main}>{name}</p>}
      {number && <p class={`${styles.number} ${name ? '' : styles.main}`}>{number}</p>}
      {children}
    </div>
  );
}
