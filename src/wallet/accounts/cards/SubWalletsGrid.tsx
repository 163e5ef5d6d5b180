import { translate } from '../../../core/translations/translate';
import { formatMoney } from '../../../widgets/format/formatMoney';
import type { SoldData } from '../balances/SoldData';
import styles from './SubWalletsGrid.module.css';

/** The wallets beside the main one, two in a row. */
export function SubWalletsGrid({
  wallets,
  isRevealed,
}: {
  wallets: readonly SoldData[];
  isRevealed: boolean;
}) {
  return (
    <ul class={styles.grid}>
      {wallets.map(({ code, title, amount }) => (
        <li key={code} class={styles.wallet}>
          {translate(`ZMY_WALLET.${code}`, { fallbackKey: title })}
          <strong class={styles.amount}>{isRevealed ? formatMoney(amount) : '- - -'}</strong>
        </li>
      ))}
    </ul>
  );
}
