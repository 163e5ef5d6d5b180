import type { ComponentChildren } from 'preact';
import flow from '../kinds/layout/flow.module.css';
import styles from './FieldPlace.module.css';

/** Tells the form which of the page's controls are answers of its own. */
export function FieldPlace({ children }: { children: ComponentChildren }) {
  return (
    <div class={`${styles.field} ${flow.wide}`} data-field>
      {children}
    </div>
  );
}
