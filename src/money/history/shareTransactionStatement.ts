import { formatDate } from '../../widgets/dates/formatDate';
import { showReceiptView } from '../../widgets/documents/showReceiptView';
import type { TransactionItem } from './TransactionItem';
import { amountText, forOthers, transactionTitle } from './transactionTexts';

/** The back end makes a document of the transactions. */
export function shareTransactionStatement(
  items: readonly TransactionItem[],
  msisdn: string,
): Promise<unknown> {
  return showReceiptView({
    service: 'ZMY_TRANSACTIONS',
    msisdn,
    transactionItems: items.map((item) => ({
      service: transactionTitle(forOthers(item)),
      amount: amountText(item),
      date: formatDate(item.date, 'yyyy-MM-dd HH:mm'),
      fromto: item.fromTo,
      transactionType: item.transactionType,
    })),
  });
}
