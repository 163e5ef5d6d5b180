import type { IconName } from '../icons/AppIcon';
import { IconMark } from '../icons/IconMark';
import { useSingleRun } from '../useSingleRun';
import styles from './IconActionButton.module.css';

interface IconActionButtonProps {
  label: string;
  icon: IconName;
  /** Without one the button is disabled. While the promise it returns is pending, further taps are ignored. */
  onTap?: () => unknown;
}

/** A round mark with its label below, for actions that lie side by side. */
export function IconActionButton({ label, icon, onTap }: IconActionButtonProps) {
  const { run, isRunning } = useSingleRun(onTap);
  return (
    <button type="button" class={styles.button} disabled={!onTap} aria-busy={isRunning} onClick={run}>
      <IconMark icon={icon} size={44} />
      <span class={styles.label}>{label}</span>
    </button>
  );
}
