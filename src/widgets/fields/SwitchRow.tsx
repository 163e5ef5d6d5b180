import { AppIcon, type IconName } from '../icons/AppIcon';
import { IconMark } from '../icons/IconMark';
import { useSingleRun } from '../useSingleRun';
import styles from './SwitchRow.module.css';

interface SwitchRowProps {
  label: string;
  description?: string;
  icon?: IconName;
  isOn: boolean;
  /** While the promise it returns is pending, further taps are ignored. */
  onChange: (isOn: boolean) => unknown;
}

export function SwitchRow({ label, description, icon, isOn, onChange }: SwitchRowProps) {
  const { run } = useSingleRun(() => onChange(!isOn));
  return (
    <button type="button" role="switch" aria-checked={isOn} class={styles.row} onClick={run}>
      {icon && (
        <IconMark isSquare>
          <AppIcon name={icon} size={20} />
        </IconMark>
      )}
      <span class={styles.texts}>
        {label}
        {description && <small>{description}</small>}
      </span>
      <span class={styles.track} />
    </button>
  );
}
