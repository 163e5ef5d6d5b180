import { translate } from '../../core/translations/translate';
import { formatMoney } from '../../widgets/format/formatMoney';
import { Spoken } from '../../widgets/Spoken';
import type { WalletBalance } from '../balances/WalletBalance';
import { walletName } from '../balances/walletName';
import styles from './SubWalletsGrid.module.css';

/** The wallets beside the main one, two in a row. */
export function SubWalletsGrid({
  wallets,
  isRevealed,
}: {
  wallets: readonly WalletBalance[];
  isRevealed: boolean;
}) {
  return (
    <ul class={styles.grid}>
      {wallets.map((wallet) => (
        <li key={wallet.code} class={styles.wallet}>
          {walletName(wallet)}
          <strong class={styles.amount}>
            {isRevealed ? (
              formatMoney(wallet.amount)
            ) : (
              <>
                <span aria-hidden="true">- - -</span>
                <Spoken>{translate('BALANCE.HIDDEN')}</Spoken>
              </>
            )}
          </strong>
        </li>
      ))}
    </ul>
  );
}
