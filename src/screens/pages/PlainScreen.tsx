import type { ComponentChildren } from 'preact';
import { AppScold } from '../../widgets/frames/AppScold';
import { PageHeader } from '../../widgets/frames/PageHeader';
import styles from './PlainScreen.module.css';

/** Stands in for a page that isn't there yet, or can't be: the way back always is. */
export function PlainScreen({ children }: { children: ComponentChildren }) {
  return (
    <AppScold header={<PageHeader title="" />}>
      <div class={styles.content}>{children}</div>
    </AppScold>
  );
}
