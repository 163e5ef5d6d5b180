import { serviceInHistory } from '../../catalogue/services/builtInServices';
import { translate } from '../../core/translations/translate';
import { formatDate } from '../../widgets/dates/formatDate';
import { showAppBottomSheet } from '../../widgets/sheets/showAppBottomSheet';
import { HistoryRow } from './HistoryRow';
import { ReceiptSheet } from './ReceiptSheet';
import type { TransactionItem } from './TransactionItem';
import { directionOf, partnerName, signedAmount, transactionTitle } from './transactionTexts';

export function TransactionCard({ item }: { item: TransactionItem }) {
  const showDetails = () =>
    showAppBottomSheet(<ReceiptSheet item={item} />, {
      buttons: 'back',
      cancelLabel: translate('CLOSE'),
      mayGoBack: () => true,
    });
  return (
    <HistoryRow
      icon={serviceInHistory(item.service)?.icon ?? 'corvane-transaction'}
      title={transactionTitle(item)}
      note={[partnerName(item), formatDate(item.date, 'HH:mm')].filter(Boolean).join(', ')}
      amount={signedAmount(item)}
      isReceived={directionOf(item) === 'in'}
      onTap={showDetails}
    />
  );
}
