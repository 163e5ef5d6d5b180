import type { ComponentChildren } from 'preact';
import { openRoute } from '../../core/navigation/navigation';
import { INSPECTOR } from '../inspectorAddress';
import styles from './inspector.module.css';

interface InspectorRowProps {
  title: string;
  /** Where a tap leads, within the inspector. */
  path: readonly (string | number)[];
  children: ComponentChildren;
}

export function InspectorRow({ title, path, children }: InspectorRowProps) {
  const address = [INSPECTOR, ...path.map(encodeURIComponent)].join('/');
  return (
    <li>
      <button type="button" class={styles.row} onClick={() => openRoute(address)}>
        <strong>{title}</strong>
        <span class={styles.facts}>{children}</span>
      </button>
    </li>
  );
}
