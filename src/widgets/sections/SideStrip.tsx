import type { ComponentChildren } from 'preact';
import styles from './SideStrip.module.css';

interface SideStripProps {
  /** Of each card: a part of the last one in sight shows that there are more. */
  itemWidth?: string;
  /** Each is a `<li>`. */
  children: ComponentChildren;
}

/** Cards side by side; those that find no room are a swipe away. */
export function SideStrip({ itemWidth, children }: SideStripProps) {
  return (
    <ul class={styles.strip} style={itemWidth && { '--item-width': itemWidth }}>
      {children}
    </ul>
  );
}
