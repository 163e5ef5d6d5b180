import { useEffect } from 'preact/hooks';
import { container } from '../../core/Container';
import { openRoute } from '../../core/navigation/navigation';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { isMainClass } from '../../session/isMainClass';
import type { ShownBalances } from '../../widgets/frames/frameHooks';
import { AppIcon } from '../../widgets/icons/AppIcon';
import { useStore } from '../../widgets/useStore';
import { mainWalletCode } from '../balances/mainWalletCode';
import { WalletService } from '../balances/WalletService';
import { MoneyBalanceCard } from './MoneyBalanceCard';
import { MoneyCardStore } from './MoneyCardStore';
import { SubWalletsGrid } from './SubWalletsGrid';
import { TelcoBalanceCard } from './TelcoBalanceCard';
import styles from './WalletsSection.module.css';

/** As the back end writes a balance that it could not look up. */
const UNKNOWN = -1;

/** What the customer has, at the top of a page. */
export function WalletsSection({ showMoneyBalance, showTelcoBalance }: ShownBalances) {
  const storeData = container.get(StoreData);
  const wallets = container.get(WalletService);
  const card = useStore(() => new MoneyCardStore(wallets, storeData));
  useEffect(() => {
    if (showMoneyBalance) void card.start();
  }, [card, showMoneyBalance]);
  const subWallets = wallets.balances.value.filter(
    ({ code, amount }) => code !== mainWalletCode() && amount !== UNKNOWN,
  );
  return (
    <section class={styles.section}>
      <div class={styles.cards}>
        {showMoneyBalance && <MoneyBalanceCard card={card} amount={wallets.mainBalance?.amount} />}
        {showTelcoBalance && isMainClass(storeData) && <TelcoBalanceCard />}
      </div>
      {card.isExpanded.value && subWallets.length > 0 && (
        <SubWalletsGrid wallets={subWallets} isRevealed={card.isRevealed.value} />
      )}
      {showMoneyBalance && <HistoryButton />}
    </section>
  );
}

/** Airtime has no history. */
function HistoryButton() {
  return (
    <button type="button" class={styles.history} onClick={() => openRoute('/zmy/last-transactions')}>
      <AppIcon name="history" size={16} />
      <span class={styles.label}>{translate('LAST_TRANSACTION')}</span>
      <strong>{translate('SEE_MORE')}</strong>
      <AppIcon name="chevron-right" size={16} />
    </button>
  );
}
