import type { ComponentChildren } from 'preact';
import { useEffect, useRef } from 'preact/hooks';
import { followKeyboard } from '../sheets/followKeyboard';
import styles from './PageFrame.module.css';
import { RefreshMark } from './RefreshMark';

export interface PageFrameProps {
  children: ComponentChildren;
  /** Stays at the top. */
  header?: ComponentChildren;
  /** Stays above the keyboard. */
  bottom?: ComponentChildren;
  bottomNavigation?: ComponentChildren;
  /** Runs when the page is pulled down. */
  onRefresh?: () => Promise<unknown>;
  background?: string;
}

/** What the page frames have in common: only the part between top and bottom scrolls. */
export function PageFrame({
  children,
  header,
  bottom,
  bottomNavigation,
  onRefresh,
  background,
}: PageFrameProps) {
  const scroller = useRef<HTMLElement>(null);
  useEffect(followKeyboard, []);
  return (
    <div class={styles.frame} style={{ background }}>
      {header && <header class={styles.header}>{header}</header>}
      {onRefresh && <RefreshMark scroller={scroller} onRefresh={onRefresh} />}
      <main ref={scroller} class={styles.scroller}>
        {children}
      </main>
      {bottom && <footer class={styles.bottom}>{bottom}</footer>}
      {bottomNavigation && <div class={styles.navigation}>{bottomNavigation}</div>}
    </div>
  );
}
