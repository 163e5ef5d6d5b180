/*
 * Shows how far a download has come or, after a failure, the caller's explanation with a button
 * for another try. It only reflects the state of the Download; the caller replaces it once the
 * value is there, as the selfie panel does.
 */
import { translate } from '../../core/translations/translate';
import { TextButton } from '../../widgets/sheets/TextButton';
import { useLoadedAgain } from '../../widgets/stack/useLoadedAgain';
import { Spinner } from '../../widgets/wait/Spinner';
import type { Download } from '../Download';
import styles from './DownloadNote.module.css';

interface DownloadNoteProps {
  download: Download<unknown>;
  /** What the customer does without it, or why that is impossible. */
  problem: string;
}

/** Stands in for something until it has come. */
export function DownloadNote({ download, problem }: DownloadNoteProps) {
  useLoadedAgain(download);
  // Both are asked, so that progress is shown during a new try even while the last problem is
  // still set.
  if (download.problem && !download.isLoading) {
    return (
      <div class={styles.note} role="status">
        <p>{problem}</p>
        <TextButton icon="refresh" label={translate('TRY_AGAIN')} onTap={() => download.start()} />
      </div>
    );
  }
  // The share is a fraction: 0.426 is shown as 43.
  const percent = Math.round(download.share.value * 100);
  return (
    <div class={styles.note} role="status">
      <Spinner size={20} />
      <p>{translate('SELF_SUBSCRIPTION.PREPARING', { params: { percent } })}</p>
    </div>
  );
}
