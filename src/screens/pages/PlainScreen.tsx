import type { ComponentChildren } from 'preact';
import { BasicPage } from '../../widgets/frames/BasicPage';
import { PageHeader } from '../../widgets/frames/PageHeader';
import styles from './PlainScreen.module.css';

/** Stands in for a page that isn't there yet, or can't be: the way back always is. */
export function PlainScreen({ children }: { children: ComponentChildren }) {
  return (
    <BasicPage header={<PageHeader title="" />}>
      <div class={styles.content}>{children}</div>
    </BasicPage>
  );
}
