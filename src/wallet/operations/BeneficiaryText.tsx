import type { ComponentChildren } from 'preact';
import styles from './BeneficiaryText.module.css';

interface BeneficiaryTextProps {
  name: string;
  number: string;
  /** Stands in small letters where a name is missing. */
  caption?: string;
  children?: ComponentChildren;
}

/** Who gets the money, large enough to notice a mistake: the name, or the number where there is none. */
export function BeneficiaryText({ name, number, caption, children }: BeneficiaryTextProps) {
  return (
    <div class={styles.who}>
      {name ? <p class={styles.name}>{name}</p> : caption && <p class={styles.caption}>{caption}</p>}
      <p class={name ? styles.number : styles.onlyNumber}>{number}</p>
      {children}
    </div>
  );
}
