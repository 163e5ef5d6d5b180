import { useEffect, useId } from 'preact/hooks';
import { reasonOf } from '../../../backend/reasonOf';
import { trackScreen } from '../../../backend/tracking';
import { container } from '../../../core/Container';
import { isInSight, leavePage } from '../../../core/navigation/navigation';
import type { Layer } from '../../../core/navigation/PageStack';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { BalancesRefused } from '../../../money/balances/BalancesRefused';
import { showBalanceError } from '../../../money/balances/showBalanceError';
import type { WalletBalance } from '../../../money/balances/WalletBalance';
import { WalletService } from '../../../money/balances/WalletService';
import { walletName } from '../../../money/balances/walletName';
import { AmountField } from '../../../payment/amount/AmountField';
import { pay } from '../../../payment/pay';
import { withPin } from '../../../session/pin/withPin';
import { AccountGroup } from '../../../widgets/choices/AccountGroup';
import { AccountOption } from '../../../widgets/choices/AccountOption';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { PlainMessage } from '../../../widgets/sections/PlainMessage';
import { PlainActionButton } from '../../../widgets/sheets/ActionButton';
import { type ShowActionBar, useActionBar } from '../../../widgets/sheets/useActionBar';
import { useEntry } from '../../../widgets/stack/EntryContext';
import { useStore } from '../../../widgets/useStore';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import styles from './InterAccountTransferForm.module.css';
import { InterWalletTransferStore } from './InterWalletTransferStore';
import { moveBetweenWallets } from './moveBetweenWallets';

/** Moves money from a sub-wallet to the customer's main wallet. */
export function InterAccountTransferForm({ onBar }: { onBar: ShowActionBar }) {
  const form = useStore(() => new InterWalletTransferStore(container.get(WalletService)));
  const page = useEntry().handle;
  const move = form.move.value;

  const open = () => openWallets(form, page);
  useEffect(() => {
    trackScreen('interAccountMoneyTransfer', 'InterAccountMoneyTransferPage');
    void open();
  }, []);

  async function submitInterWalletTransfer(): Promise<void> {
    if (!move) return;
    const end = await pay(moveBetweenWallets(move, container.get(StoreData).ownNumber));
    if (end === 'sent' || end === 'refused') leavePage(page);
    if (end === 'unknown') form.coverWallets();
  }
  useActionBar(onBar, { continueDisabled: !move, onContinue: submitInterWalletTransfer });

  if (!form.destinationAccounts.value.length) {
    return (
      <div class={styles.closed}>
        <PlainActionButton label={translate('BALANCE.SHOW_ALL')} onTap={open} />
      </div>
    );
  }
  if (!form.sourceAccounts.value.length) {
    return <PlainMessage>{translate('TRANSFERT_PAGE.NO_SUB_ACCOUNT')}</PlainMessage>;
  }
  return (
    <div class={styles.form}>
      <WalletList
        title={translate('TRANSFERT_PAGE.TRANSFER_FROM')}
        wallets={form.sourceAccounts.value}
        selected={form.selectedSource.value}
        isSource
        onSelect={(wallet) => form.selectSource(wallet)}
      />
      <WalletList
        title={translate('TRANSFERT_PAGE.TRANSFER_TO')}
        wallets={form.destinationAccounts.value}
        selected={form.selectedDestination.value}
        onSelect={(wallet) => {
          form.selectedDestination.value = wallet;
        }}
      />
      {form.selectedSource.value && form.selectedDestination.value && (
        <AmountField entry={form.amountEntry} />
      )}
    </div>
  );
}

interface WalletListProps {
  title: string;
  wallets: readonly WalletBalance[];
  selected: WalletBalance | undefined;
  /** An empty one has nothing to give; it can still receive. */
  isSource?: boolean;
  onSelect: (wallet: WalletBalance) => void;
}

function WalletList({ title, wallets, selected, isSource, onSelect }: WalletListProps) {
  const group = useId();
  if (!wallets.length) return null;
  return (
    <AccountGroup title={title}>
      {wallets.map((wallet) => (
        <AccountOption
          key={wallet.code}
          group={group}
          label={walletName(wallet)}
          amount={wallet.amount}
          isSelected={wallet === selected}
          disabled={isSource && wallet.amount <= 0}
          onSelect={() => onSelect(wallet)}
        />
      ))}
    </AccountGroup>
  );
}

/** The wallets open with the PIN only. Whoever has left the page meanwhile, or is signed out, is told nothing. */
async function openWallets(form: InterWalletTransferStore, page: Layer<unknown>): Promise<void> {
  try {
    await withPin(translate('TRANSFERT_PAGE.INTER_ACCOUNT_TRANSFER'), (pin) =>
      whileWaiting(() => form.loadTransferWallets(pin)),
    );
  } catch (error) {
    if (!isInSight(page)) return;
    // It offers the way out, such as a first PIN to change. After that the wallets may open.
    if (error instanceof BalancesRefused) return showBalanceError(error);
    await showErrorDialog(reasonOf(error, 'TRANSFERT_PAGE', 'NO_RETURN_ERROR'));
    leavePage(page);
  }
}
