import { useEffect } from 'preact/hooks';
import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { mainWalletCode } from '../../money/balances/mainWalletCode';
import { keptWallets } from '../../money/balances/WalletService';
import { walletName } from '../../money/balances/walletName';
import { showAddFavoriteSheet } from '../../widgets/favorites/showAddFavoriteSheet';
import { formatMoney } from '../../widgets/format/formatMoney';
import { RecapRow } from '../../widgets/receipt/RecapRow';
import { ReceiptView } from '../../widgets/receipt/ReceiptView';
import { ActionButtonRow } from '../../widgets/sheets/ActionButtonRow';
import { IconActionButton } from '../../widgets/sheets/IconActionButton';
import { openPanel } from '../../widgets/sheets/openPanel';
import { PanelContent } from '../../widgets/sheets/PanelContent';
import { SkeletonBox } from '../../widgets/skeletons/SkeletonBox';
import { useStore } from '../../widgets/useStore';
import { TELCO } from '../Payment';
import { type RecapData, RecapStore } from './RecapStore';
import styles from './showRecapSheet.module.css';

export type { ReceiptTarget } from '../../widgets/receipt/Receipt';

export interface RecapSheetOptions extends RecapData {
  canPrint?: boolean;
  showCall?: boolean;
  onCall?: () => unknown;
  canCancel?: boolean;
  addAsFavorite?: boolean;
  /** Replaces the form that asks for a name. Once it answers true, the receipt has done its work. */
  onAddFavorite?: () => Promise<boolean>;
  /** Replaces what CLOSE does: the callback closes the sheet itself. */
  onClose?: () => unknown;
}

/** The receipt of an operation that has succeeded. Answers what the sheet was closed with, false without a value. */
export async function showRecapSheet(options: RecapSheetOptions): Promise<boolean> {
  const sheet = openPanel<boolean>(
    (layer) => <ResultSheetBody {...options} onClose={options.onClose ?? (() => layer.close())} />,
    { isDismissible: false, draggable: false, label: options.title },
  );
  return (await sheet.result) ?? false;
}

function ResultSheetBody(options: RecapSheetOptions) {
  const recap = useStore(() => new RecapStore(container, options));
  useEffect(() => void recap.loadBalance(), [recap]);
  return (
    <PanelContent
      foot={
        <div class={styles.foot}>
          <RecapActions recap={recap} {...options} />
          <ActionButtonRow buttons="back" quitLabel={translate('CLOSE')} onQuit={options.onClose} />
        </div>
      }
    >
      <ReceiptView receipt={recap.receipt} showIllustration={recap.showsIllustration.value}>
        <NewBalance recap={recap} account={options.balanceOf} />
      </ReceiptView>
    </PanelContent>
  );
}

function NewBalance({ recap, account }: { recap: RecapStore; account?: string | null }) {
  const balance = recap.balance.value;
  if (balance === undefined && !recap.isBalanceLoading.value) return null;
  return (
    <RecapRow label={balanceLabel(account)}>
      {balance === undefined ? <SkeletonBox width={72} height={16} /> : formatMoney(balance)}
    </RecapRow>
  );
}

/** Without its name, that of another account than the main one would look as if all the money had gone. */
function balanceLabel(code: string | null | undefined): string {
  if (!code || code === mainWalletCode()) return translate('NEW_BALANCE');
  const wallets = keptWallets.in(container.get(StoreData));
  const title = wallets.find((wallet) => String(wallet.code) === code)?.name;
  const account = code === TELCO ? translate('TELCO_ACCOUNT') : walletName({ code, title });
  return translate('NEW_BALANCE_OF', { params: { account } });
}

function RecapActions({ recap, ...options }: RecapSheetOptions & { recap: RecapStore }) {
  const { canPrint = true, receiptFileName, showCall, canCancel, addAsFavorite, target } = options;
  const addFavorite = async () => {
    if (!options.onAddFavorite) {
      // A published page may name whatever it likes there: the shops' form checks it.
      await showAddFavoriteSheet({ key: 'FAVS.SERVICE.MERCHANTS', value: target.value });
    } else if (await options.onAddFavorite()) options.onClose?.();
  };
  return (
    <div class={styles.actions}>
      {canCancel && <IconActionButton icon="lock" label={translate('RECAP_PAGE.BLOCK_TRANSACTION')} />}
      {addAsFavorite && (
        <IconActionButton icon="star" label={translate('RECAP_PAGE.ADD_TO_FAVORITE')} onTap={addFavorite} />
      )}
      {canPrint && receiptFileName && (
        <IconActionButton icon="share" label={translate('RECAP_PAGE.PRINT')} onTap={recap.printRecap} />
      )}
      {showCall && (
        <IconActionButton icon="phone" label={translate('RECAP_PAGE.CALL')} onTap={options.onCall} />
      )}
    </div>
  );
}
