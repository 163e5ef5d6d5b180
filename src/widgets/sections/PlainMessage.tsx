import type { ComponentChildren } from 'preact';
import styles from './PlainMessage.module.css';

/** Says why there is nothing else to see. */
export function PlainMessage({ children }: { children: ComponentChildren }) {
  return <p class={styles.message}>{children}</p>;
}
