import type { ComponentChildren } from 'preact';
import styles from './RecapRow.module.css';

interface RecapRowProps {
  label: string;
  children: ComponentChildren;
  /** What everybody looks for first. */
  isMain?: boolean;
}

/** One line of a list of facts; it stands in a `<dl>`. */
export function RecapRow({ label, children, isMain }: RecapRowProps) {
  return (
    <div class={styles.row}>
      <dt>{label}</dt>
      <dd class={isMain ? styles.main : undefined}>{children}</dd>
    </div>
  );
}
