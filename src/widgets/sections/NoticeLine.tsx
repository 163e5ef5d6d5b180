import { AppIcon } from '../icons/AppIcon';
import styles from './NoticeLine.module.css';

/** What the customer has to know before going on, where there is anything. */
export function NoticeLine({ text }: { text: string | undefined }) {
  if (!text) return null;
  return (
    <p class={styles.notice}>
      <AppIcon name="information" size={20} />
      {text}
    </p>
  );
}
