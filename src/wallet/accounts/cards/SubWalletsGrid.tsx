/*
 * Draws one list item for each wallet it is given, with its name and amount. While isRevealed is
 * false, "- - -" stands in for the amount, which is then neither formatted nor put on the page.
 */
import { formatMoney } from '../../../widgets/format/formatMoney';
import type { SoldData } from '../balances/SoldData';
import { walletName } from '../balances/walletName';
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
      {wallets.map((wallet) => (
        <li key={wallet.code} class={styles.wallet}>
          {walletName(wallet)}
          <strong class={styles.amount}>{isRevealed ? formatMoney(wallet.amount) : '- - -'}</strong>
        </li>
      ))}
    </ul>
  );
}
