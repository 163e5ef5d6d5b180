import { serverNow } from '../../core/serverTime';
import { dateOf } from '../../core/values/dateOf';
import { type Fields, fieldsOf, isTrue, textOf } from '../../core/values/fieldReaders';

/** One movement of the money account, as histories show it. */
export interface TransactionItem {
  transactionId: string;
  /** As the back end wrote it; "" when it told none. */
  transactionAmount: string;
  /** Such as "P2P", "CASHOUT", "MERCHPAY". */
  service: string;
  fromTo: string;
  /** "CR" for money received. */
  transactionType: string;
  txnStatus: string;
  initiator: string;
  fromToName: string;
  /** What the customer's address book calls them. */
  contactName?: string;
  transactionPayId: string;
  merchantInfo: Fields;
  date: Date;
  canRemake: boolean;
  canCallFrom: boolean;
  canSendSMS: boolean;
  canCancel: boolean;
  status?: string;
}

/** The back end's lists name the same things differently. Without a date it was now; one that can't be read is of no use. */
export function readTransactionItem(row: Fields): TransactionItem | undefined {
  const text = (...names: string[]) => names.map((name) => textOf(row[name])).find(Boolean) ?? '';
  const told = row.date ?? row.correctionDate;
  const date = told ? dateOf(told) : new Date(serverNow());
  if (!date) return undefined;
  return {
    transactionId: text('transactionId', 'txnId'),
    transactionAmount: text('transactionAmount', 'amount', 'txnAmt'),
    service: text('service'),
    fromTo: text('fromTo', 'receiver'),
    transactionType: text('transactionType', 'txnType'),
    txnStatus: text('txnStatus'),
    initiator: text('initiator'),
    fromToName: text('fromToName'),
    transactionPayId: text('transactionPayId'),
    merchantInfo: fieldsOf(row.merchantInfo),
    date,
    canRemake: isTrue(row.canRemake),
    canCallFrom: isTrue(row.canCallFrom),
    canSendSMS: isTrue(row.canSendSMS),
    canCancel: isTrue(row.canCancel),
    status: textOf(row.status),
  };
}
