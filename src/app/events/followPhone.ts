import { KeepAlive } from '../../backend/KeepAlive';
import { ServiceStates } from '../../catalogue/states/ServiceStates';
import type { Container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { onForegroundChange } from '../../platform/foreground';
import { WalletService } from '../../wallet/accounts/balances/WalletService';
import { TariffService } from '../../wallet/accounts/tariffs/TariffService';

/** From now on the app notices when the customer leaves it or comes back, and when the network does. */
export function followPhone(container: Container): void {
  const keepAlive = container.get(KeepAlive);
  keepAlive.followConnection();
  const onAppLifecycleChanged = (isActive: boolean) => {
    const { data, liveState } = container.get(StoreData);
    liveState.putLiveValue('appActive', isActive);
    const wallets = container.get(WalletService);
    if (!isActive) return wallets.stopWalletPolling();
    void keepAlive.pingSession();
    wallets.startWalletPolling();
    if (data.logged !== true) return;
    void container.get(ServiceStates).loadServicesState();
    void container.get(TariffService).loadTariffs({ force: true });
  };
  onForegroundChange(onAppLifecycleChanged);
  onAppLifecycleChanged(document.visibilityState === 'visible');
}
