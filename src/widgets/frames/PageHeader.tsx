import type { ComponentChildren } from 'preact';
import { HeaderBackButton } from './HeaderBackButton';
import styles from './PageHeader.module.css';

interface PageHeaderProps {
  title: ComponentChildren;
  actions?: ComponentChildren;
}

export function PageHeader({ title, actions }: PageHeaderProps) {
  return (
    <div class={styles.header}>
      <HeaderBackButton />
      <h1 class={styles.title}>{title}</h1>
      {actions && <div class={styles.actions}>{actions}</div>}
    </div>
  );
}
