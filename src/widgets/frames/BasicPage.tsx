import type { ComponentChildren } from 'preact';
import styles from './BasicPage.module.css';
import { frameHooks } from './frameHooks';
import { PageFrame, type PageFrameProps } from './PageFrame';

interface BasicPageProps extends Omit<PageFrameProps, 'onRefresh'> {
  /** Follows the body; without one the customer's balances do, where they are asked for. */
  footer?: ComponentChildren;
  showMoneyBalance?: boolean;
  showTelcoBalance?: boolean;
  footerFilled?: boolean;
  /** Space around the body, such as "0" for one that reaches the edges. */
  bodyPadding?: string;
  hideFooter?: boolean;
  hideHeader?: boolean;
}

/** A page with a fixed header over a scrolling body. */
export function BasicPage({
  children,
  header,
  footer,
  showMoneyBalance = false,
  showTelcoBalance = false,
  footerFilled = false,
  bodyPadding,
  hideFooter = false,
  hideHeader = false,
  ...frame
}: BasicPageProps) {
  const hasBalances = !hideFooter && (showMoneyBalance || showTelcoBalance);
  const foot = footer ?? (hasBalances && frameHooks.balances({ showMoneyBalance, showTelcoBalance }));
  return (
    <PageFrame {...frame} header={hideHeader ? null : header}>
      <div class={styles.body} style={{ padding: bodyPadding }}>
        {children}
      </div>
      {foot && <footer class={`${styles.footer} ${footerFilled ? styles.filled : ''}`}>{foot}</footer>}
    </PageFrame>
  );
}
