import { AppIcon, type IconName } from '../icons/AppIcon';
import { useSingleRun } from '../useSingleRun';
import styles from './TextButton.module.css';

interface TextButtonProps {
  label: string;
  /** For those who don't see what it stands beside: begins with the label. */
  spokenLabel?: string;
  /** While the promise it returns is pending, further taps are ignored. */
  onTap: () => unknown;
  icon?: IconName;
  /** Follows the label, to tell where a tap leads. */
  endIcon?: IconName;
}

/** For what can be done beside what a page is there for. */
export function TextButton({ label, spokenLabel, onTap, icon, endIcon }: TextButtonProps) {
  const { run } = useSingleRun(onTap);
  return (
    <button type="button" class={styles.button} aria-label={spokenLabel} onClick={run}>
      {icon && <AppIcon name={icon} size={20} />}
      {label}
      {endIcon && <AppIcon name={endIcon} size={16} />}
    </button>
  );
}
