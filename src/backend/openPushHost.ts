import { computed } from '@preact/signals';
import { AppConfig } from '../core/AppConfig';
import { container } from '../core/Container';
import { SettingsStore } from '../core/SettingsStore';
import { PushHost } from '../platform/PushHost';
import { PushService } from '../platform/PushService';
import { EventTracker } from './EventTracker';
import { fetchServiceKey } from './fetchServiceKey';

/** The push service, for whoever is signed in. */
export async function openPushHost(): Promise<PushHost> {
  const config = container.get(AppConfig);
  // Whoever listens there starts anew when this changes, and only then.
  const language = computed(() => container.get(SettingsStore).currentLanguage);
  const user = await container.get(EventTracker).userUniqueId();
  const host = new PushHost(config.address('batch.url'), {
    user,
    key: await fetchServiceKey(config.text('batch.android') + user),
    get language() {
      return language.value;
    },
  });
  container.get(PushService).useHost(host);
  return host;
}
