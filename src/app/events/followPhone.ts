import { computed, effect, untracked } from '@preact/signals';
import { KeepAlive } from '../../backend/KeepAlive';
import { networkReturns } from '../../backend/networkReturns';
import { RemoteConfigService } from '../../backend/RemoteConfigService';
import { ServiceStates } from '../../catalogue/states/ServiceStates';
import { attempt } from '../../core/attempt';
import type { Container } from '../../core/Container';
import { isSignedIn } from '../../core/customer';
import { SettingsStore } from '../../core/SettingsStore';
import { StoreData } from '../../core/StoreData';
import { onForegroundChange } from '../../platform/foreground';
import { isAppActive } from './isAppActive';

/** From now on the app notices when the customer leaves it or comes back, and when the network does. */
export function followPhone(container: Container): void {
  const keepAlive = container.get(KeepAlive);
  keepAlive.followConnection();
  const onAppLifecycleChanged = (isActive: boolean) => {
    const storeData = container.get(StoreData);
    isAppActive.setQuietly(storeData, isActive);
    if (isActive) void keepAlive.pingSession();
    if (!isSignedIn.in(storeData)) return;
    if (isActive) void container.get(ServiceStates).loadServicesState();
    void attempt(async () => (await import('./keepMoneyFresh')).keepMoneyFresh(container));
  };
  onForegroundChange(onAppLifecycleChanged);
  effect(() => {
    if (networkReturns.value && isSignedIn.in(container.get(StoreData))) {
      void untracked(() => container.get(ServiceStates).loadNewest());
    }
  });
  const settings = container.get(SettingsStore);
  const language = computed(() => settings.currentLanguage);
  effect(() => {
    // The back end writes prices and reasons in the customer's language: in another one they are asked for anew.
    const spoken = language.value;
    untracked(() => {
      container.get(RemoteConfigService).followLanguage(spoken);
      onAppLifecycleChanged(document.visibilityState === 'visible');
    });
  });
}
