import { AppIcon, type IconName } from '../icons/AppIcon';
import { useSingleRun } from '../useSingleRun';
import styles from './HeaderButton.module.css';

interface HeaderButtonProps {
  icon: IconName;
  /** What it does, for those who can't see the icon. */
  label: string;
  /** Without it the button is disabled. While the promise it returns is pending, further taps are ignored. */
  onTap: (() => unknown) | undefined;
  color?: string;
  /** How much is new behind it. */
  badge?: number;
  /** Makes a switch of it, whose icon is filled while it is on. */
  isOn?: boolean;
}

/** An icon to tap in the bar of a page. */
export function HeaderButton({ icon, label, onTap, color, badge = 0, isOn }: HeaderButtonProps) {
  const { run } = useSingleRun(onTap);
  return (
    <button
      type="button"
      class={styles.button}
      style={{ color }}
      aria-label={badge ? `${label} (${badge})` : label}
      aria-pressed={isOn}
      disabled={!onTap}
      onClick={run}
    >
      <AppIcon name={icon} />
      {badge > 0 && <span class={styles.badge}>{badge}</span>}
    </button>
  );
}
