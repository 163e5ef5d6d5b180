import type { IconName } from '../icons/AppIcon';
import { IconMark } from '../icons/IconMark';
import { ListRow } from '../sections/ListRow';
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
  return (
    <ListRow
      mark={icon && <IconMark icon={icon} isSquare />}
      title={label}
      note={description}
      end={<SwitchTrack isOn={isOn} />}
      isOn={isOn}
      onTap={() => onChange(!isOn)}
      isFlush
    />
  );
}

export function SwitchTrack({ isOn }: { isOn: boolean }) {
  return <span class={styles.track} data-on={isOn} />;
}
