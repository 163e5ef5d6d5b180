import type { ComponentChildren } from 'preact';
import styles from './BeneficiaryText.module.css';

interface BeneficiaryTextProps {
  name: string;
  number: string;
  /** Stands in small letters where a name is missing. */
  caption?: string;
  children?: ComponentChildren;
}

/** Who gets the money, so that a mistake is noticed: by name, or by number where there is none. */
export function BeneficiaryText({ name, number, caption, children }: BeneficiaryTextProps) {
  return (
    <div class={styles.who}>
      {name ? <p class={styles.main}>{name}</p> : caption && <p class={styles.caption}>{caption}</p>}
      <p class={`${styles.number} ${name ? '' : styles.main}`}>{number}</p>
      {children}
    </div>
  );
}
