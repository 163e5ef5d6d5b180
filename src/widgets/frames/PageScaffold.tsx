import type { ComponentChildren } from 'preact';
import { frameHooks } from './frameHooks';
import { MenuButton } from './MenuButton';
import { PageFrame, type PageFrameProps } from './PageFrame';
import styles from './PageScaffold.module.css';

interface PageScaffoldProps extends PageFrameProps {
  title?: string;
  /** Shows the title above the sections; otherwise it stands in for a missing header. */
  showTitle?: boolean;
  /** A second bar that scrolls away with the sections. */
  extraHeader?: ComponentChildren;
  showMoneyBalance?: boolean;
  showTelcoBalance?: boolean;
  hideHeader?: boolean;
  /** Space around the sections. */
  bodyPadding?: string;
  /** A round button over the lower right corner. */
  floating?: ComponentChildren;
}

/** A page made of sections, one below the other, that can be pulled down to bring it up to date. */
export function PageScaffold({
  children,
  header,
  title,
  showTitle = false,
  extraHeader,
  showMoneyBalance = false,
  showTelcoBalance = false,
  hideHeader = false,
  bodyPadding,
  floating,
  ...frame
}: PageScaffoldProps) {
  const hasBottomBar = Boolean(frame.bottomNavigation);
  const ownHeader = header ?? (title && !showTitle && <TitleBar title={title} hasMenu={hasBottomBar} />);
  return (
    <PageFrame {...frame} header={hideHeader ? null : ownHeader}>
      {extraHeader}
      {showTitle && <h1 class={styles.title}>{title}</h1>}
      {(showMoneyBalance || showTelcoBalance) && (
        <div class={styles.balances}>{frameHooks.balances({ showMoneyBalance, showTelcoBalance })}</div>
      )}
      <div class={styles.sections} style={{ padding: bodyPadding }}>
        {children}
      </div>
      {floating && <div class={styles.floating}>{floating}</div>}
    </PageFrame>
  );
}

function TitleBar({ title, hasMenu }: { title: string; hasMenu: boolean }) {
  return (
    <div class={styles.header} data-menu={hasMenu}>
      {hasMenu && <MenuButton />}
      <h1>{title}</h1>
    </div>
  );
}
