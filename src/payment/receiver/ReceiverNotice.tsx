import { AppIcon } from '../../widgets/icons/AppIcon';
import styles from './ReceiverNotice.module.css';

/** What the customer has to know about a number before paying, wherever it stands. */
export function ReceiverNotice({ notice }: { notice: string | undefined }) {
  if (!notice) return null;
  return (
    <p class={styles.notice}>
      <AppIcon name="information" size={20} />
      {notice}
    </p>
  );
}
