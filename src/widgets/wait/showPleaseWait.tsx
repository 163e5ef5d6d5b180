import type { Layer } from '../../core/navigation/PageStack';
import { translate } from '../../core/translations/translate';
import { openPanel } from '../sheets/openPanel';
import { SlowNetworkNote } from './SlowNetworkNote';
import { Spinner } from './Spinner';
import styles from './showPleaseWait.module.css';

/**
 * Covers the screen while an operation runs. Whoever opens the card closes it, by its own handle; the back gesture does
 * only if it is told so.
 */
export function showWaitMessage(message: string, mayGoBack = () => false): Layer {
  return openPanel(
    () => (
      <div class={styles.wait} role="status">
        <Spinner size={36} />
        <div>
          {message}
          <SlowNetworkNote />
        </div>
      </div>
    ),
    { placement: 'middle', isDismissible: false, label: message, mayGoBack },
  );
}

export function showPleaseWait(): Layer {
  return showWaitMessage(translate('PLEASE_WAIT'));
}

/** Shows the wait card for as long as the work runs, however it ends. */
export async function whileWaiting<T>(work: () => Promise<T>, message?: string): Promise<T> {
  const card = showWaitMessage(message ?? translate('PLEASE_WAIT'));
  try {
    return await work();
  } finally {
    card.close();
  }
}
