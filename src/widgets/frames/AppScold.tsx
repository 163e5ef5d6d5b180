import type { ComponentChildren } from 'preact';
import styles from './AppScold.module.css';
import { frameHooks } from './frameHooks';
import { PageFrame, type PageFrameProps } from './PageFrame';

export interface AppScoldProps extends Omit<PageFrameProps, 'onRefresh'> {
  /** Follows the body; without one the app's own marks do, when a badge asks for them. */
  footer?: ComponentChildren;
  badgeA?: boolean;
  badgeB?: boolean;
  footerFilled?: boolean;
  /** Space around the body, such as "0" for one that reaches the edges. */
  bodyPadding?: string;
  hideFooter?: boolean;
  hideHeader?: boolean;
}

/** A page with a fixed header over a scrolling body. */
export function AppScold({
  children,
  header,
  footer,
  badgeA = false,
  badgeB = false,
  footerFilled = false,
  bodyPadding,
  hideFooter = false,
  hideHeader = false,
  ...frame
}: AppScoldProps) {
  const marks = !hideFooter && (badgeA || badgeB) && frameHooks.badges(badgeA, badgeB);
  const foot = footer ?? marks;
  return (
    <PageFrame {...frame} header={hideHeader ? null : header}>
      <div class={styles.body} style={{ padding: bodyPadding }}>
        {children}
      </div>
      {foot && <footer class={`${styles.footer} ${footerFilled ? styles.filled : ''}`}>{foot}</footer>}
    </PageFrame>
  );
}
