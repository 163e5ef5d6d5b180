import type { ComponentChildren } from 'preact';
import styles from './PanelContent.module.css';

interface PanelContentProps {
  children: ComponentChildren;
  /** Stays in sight while a long content scrolls. */
  foot?: ComponentChildren;
}

export function PanelContent({ children, foot }: PanelContentProps) {
  return (
    <>
      <div class={styles.content}>{children}</div>
      {foot && <div class={styles.foot}>{foot}</div>}
    </>
  );
}
