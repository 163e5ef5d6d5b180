import type { ComponentChildren } from 'preact';
import styles from './AccountGroup.module.css';

/** Accounts to choose one from; each is an `AccountOption`. */
export function AccountGroup({ title, children }: { title: string; children: ComponentChildren }) {
  return (
    <fieldset class={styles.group}>
      <legend>{title}</legend>
      {children}
    </fieldset>
  );
}
