import { useLayoutEffect, useRef } from 'preact/hooks';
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
  const grid = useRef<HTMLUListElement>(null);
  useLayoutEffect(() => unfold(grid.current!), []);
  return (
    <ul ref={grid} class={styles.grid}>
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

/** The button beneath sends money: it must not jump. A style sheet would do this at each return to the page, too. */
function unfold(element: HTMLElement): void {
  if (matchMedia('(prefers-reduced-motion: reduce)').matches) return;
  const folded = { height: 0, paddingBlock: 0, overflow: 'hidden' };
  element.animate([folded, { height: `${element.offsetHeight}px`, overflow: 'hidden' }], {
    duration: 200,
    easing: 'ease-out',
  });
}
