import type { ComponentChildren } from 'preact';
import styles from './CardList.module.css';

/** Rows on one card, parted by lines; each is a `<li>`. */
export function CardList({ children }: { children: ComponentChildren }) {
  return <ul class={styles.list}>{children}</ul>;
}
