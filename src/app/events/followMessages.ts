import { effect } from '@preact/signals';
import { debugLog } from '../../core/debugLog';
import type { StoreData } from '../../core/StoreData';
import { pause } from '../../core/values/pause';

/** Home comes first. */
const START_AFTER_MS = 2000;
const NEXT_ATTEMPT_AFTER_MS = 60_000;

/** Whoever is signed in hears of new messages as they come. */
export function followMessages(storeData: StoreData): void {
  effect(() => {
    if (!storeData.data.userUniqueId) return undefined;
    const abort = new AbortController();
    void listen(abort.signal);
    return () => abort.abort();
  });
}

async function listen(signal: AbortSignal): Promise<void> {
  for (let delay = START_AFTER_MS; ; delay = NEXT_ATTEMPT_AFTER_MS) {
    await pause(delay);
    if (signal.aborted) return;
    try {
      const { listenForMessages } = await import('../../help/notifications/listenForMessages');
      return await listenForMessages(signal);
    } catch (error) {
      debugLog('No messages are pushed to this phone yet', error);
    }
  }
}
