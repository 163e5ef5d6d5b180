import { AppIcon, type IconName } from '../icons/AppIcon';
import styles from './LoadedList.module.css';

/** Stands in the place of a list that holds nothing, often since a moment ago. */
export function EmptyNotice({ icon, text }: { icon: IconName; text: string }) {
  return (
    <div class={styles.notice} role="status">
      <AppIcon name={icon} size={32} />
      <p>{text}</p>
    </div>
  );
}
