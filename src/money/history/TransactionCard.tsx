import { translate } from '../../core/translations/translate';
import { formatDate } from '../../widgets/dates/formatDate';
import type { IconName } from '../../widgets/icons/AppIcon';
import { OneButton } from '../../widgets/sheets/ActionButtonRow';
import { showAppBottomSheet } from '../../widgets/sheets/showAppBottomSheet';
import { HistoryRow } from './HistoryRow';
import { ReceiptSheet } from './ReceiptSheet';
import type { TransactionItem } from './TransactionItem';
import { directionOf, partnerName, signedAmount, transactionTitle } from './transactionTexts';

const ICONS: Readonly<Record<string, IconName>> = {
  P2P: 'corvane-transfert',
  CASHOUT: 'retrait-money',
  MERCHPAY: 'paiement-marchand',
  BILLPAY: 'corvane-water-electricity',
  TOPUP: 'credit-telephonique',
  BUNDLE: 'bundles',
  SHOP: 'yondo_shopping-cart',
  TICKETS: 'ticket',
  B2W: 'corvane-bank',
  W2B: 'corvane-bank',
};

export function TransactionCard({ item }: { item: TransactionItem }) {
  const showDetails = () =>
    showAppBottomSheet(<ReceiptSheet item={item} />, {
      buttons: OneButton.CANCEL,
      cancelLabel: translate('CLOSE'),
      mayGoBack: () => true,
    });
  return (
    <HistoryRow
      icon={ICONS[item.service] ?? 'corvane-transaction'}
      title={transactionTitle(item)}
      note={[partnerName(item), formatDate(item.date, 'HH:mm')].filter(Boolean).join(', ')}
      amount={signedAmount(item)}
      isReceived={directionOf(item) === 'in'}
      onTap={showDetails}
    />
  );
}
