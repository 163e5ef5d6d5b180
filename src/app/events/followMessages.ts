import { effect } from '@preact/signals';
import { AppConfig } from '../../core/AppConfig';
import type { Container } from '../../core/Container';
import { isSignedIn } from '../../core/customer';
import { keepTrying } from '../../core/keepTrying';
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

async function listen(signal: AbortSignal): Promise<void> {
  await pause(START_AFTER_MS);
  await keepTrying(async () => {
    const { listenForMessages } = await import('../../notifications/listenForMessages');
    await listenForMessages(signal);
  }, signal);
}
