import type { ComponentChildren } from 'preact';
import { IconMark } from '../../widgets/icons/IconMark';
import { useSingleRun } from '../../widgets/useSingleRun';
import styles from './rows.module.css';

interface AccountRowProps {
  icon: ComponentChildren;
  title: string;
  subtitle?: string;
  onTap: () => unknown;
}

/** Something to tap on an account page. */
export function AccountRow({ icon, title, subtitle, onTap }: AccountRowProps) {
  const { run } = useSingleRun(onTap);
  return (
    <button type="button" class={styles.row} onClick={run}>
      <IconMark isSquare>{icon}</IconMark>
      <span class={styles.texts}>
        {title}
        {subtitle && <small>{subtitle}</small>}
      </span>
    </button>
  );
}
