import type { ComponentChildren } from 'preact';
import styles from './Spoken.module.css';

interface SpokenProps {
  /** Read out as soon as it changes, wherever the reader is. */
  isNews?: boolean;
  children: ComponentChildren;
}

/** For those who can't see the page: says what a picture, a colour or a row of stars shows to the others. */
export function Spoken({ isNews = false, children }: SpokenProps) {
  return (
    <span class={styles.spoken} role={isNews ? 'status' : undefined}>
      {children}
    </span>
  );
}
