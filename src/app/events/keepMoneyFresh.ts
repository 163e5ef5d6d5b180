import type { Container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { WalletService } from '../../money/balances/WalletService';
import { TariffService } from '../../money/tariffs/TariffService';
import { TelcoAccount } from '../../money/telco/TelcoAccount';
import { isAppActive } from './isAppActive';

/** Balances and prices are kept up to date for as long as a customer looks at the app. */
export function keepMoneyFresh(container: Container): void {
  const wallets = container.get(WalletService);
  if (isAppActive.in(container.get(StoreData))) {
    wallets.startWalletPolling();
    const telco = container.get(TelcoAccount);
    if (telco.isBalanceWanted) void telco.refreshMainBalance();
    else if (telco.holdings.value) void telco.holdings.load();
    void container.get(TariffService).loadTariffs({ force: true });
  } else wallets.stopWalletPolling();
}

export function startMoney(container: Container): Promise<unknown> {
  keepMoneyFresh(container);
  return container.get(WalletService).queryWallets();
}
