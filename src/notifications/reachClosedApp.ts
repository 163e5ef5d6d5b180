import { computed, effect } from '@preact/signals';
import { AppConfig } from '../core/AppConfig';
import { container } from '../core/Container';
import { keepTrying } from '../core/keepTrying';
import { SettingsStore } from '../core/SettingsStore';
import { openPushAddress } from '../platform/systemNotifications';
import { alertPermission } from './alertPermission';
import type { PushInbox } from './PushInbox';

/**
 * Tells the push service where this phone can be reached while the app is closed, once the customer allows it. At each
 * start anew: the browser may have changed the address meanwhile. Returns what ends it.
 */
export function reachClosedApp(inbox: PushInbox): () => void {
  const key = container.get(AppConfig).text('batch.publicKey');
  const settings = container.get(SettingsStore);
  const spoken = computed(() => settings.currentLanguage);
  const isWanted = computed(() => alertPermission() === 'granted');
  return effect(() => {
    const language = spoken.value;
    if (!key || !isWanted.value) return undefined;
    const abort = new AbortController();
    void keepTrying(async () => {
      const address = await openPushAddress(key);
      // Where the browser took its time, the customer may have left: then nobody learns of the address.
      if (address && !abort.signal.aborted) await inbox.addPhone(address, language);
    }, abort.signal);
    return () => abort.abort();
  });
}
