import { effect } from '@preact/signals';
import { AppConfig } from '../../core/AppConfig';
import type { Container } from '../../core/Container';
import { isSignedIn } from '../../core/customer';
import { debugLog } from '../../core/debugLog';
import { StoreData } from '../../core/StoreData';
import { pause } from '../../core/values/pause';

/** Home comes first. */
const START_AFTER_MS = 2000;

/** Whoever is signed in hears of new messages as they come. */
export function followMessages(container: Container): void {
  const storeData = container.get(StoreData);
  if (!container.get(AppConfig).text('batch.url')) return;
  effect(() => {
    if (!isSignedIn.in(storeData) || !storeData.ownNumber) return undefined;
    const abort = new AbortController();
    void listen(abort.signal);
    return () => abort.abort();
  });
}

/** Each attempt comes later than the last. */
async function listen(signal: AbortSignal): Promise<void> {
  for (let delay = START_AFTER_MS; ; delay *= 4) {
    await pause(delay);
    if (signal.aborted) return;
    try {
      const { listenForMessages } = await import('../../notifications/listenForMessages');
      return await listenForMessages(signal);
    } catch (error) {
      debugLog('No messages are pushed to this phone yet', error);
    }
  }
}
