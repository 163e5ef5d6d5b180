import type { DataMap } from '../../../core/StoreData';
import { serverNow } from '../../../core/serverTime';
import { isRecord } from '../readRows';
import { parseTransactionDate } from './parseTransactionDate';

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
  transactionPayId: string;
  merchantInfo: DataMap;
  date: Date;
  canRemake: boolean;
  canCallFrom: boolean;
  canSendSMS: boolean;
  canCancel: boolean;
  status?: string;
}

/** The back end's lists name the same things differently. Without a date it was now; one that can't be read fails. */
export function parseTransactionItem(entry: DataMap): TransactionItem {
  const textOf = (...names: string[]) =>
    String(names.map((name) => entry[name]).find((value) => value != null) ?? '');
  const date = textOf('date', 'correctionDate');
  return {
    transactionId: textOf('transactionId', 'txnId'),
    transactionAmount: textOf('transactionAmount', 'amount', 'txnAmt'),
    service: textOf('service'),
    fromTo: textOf('fromTo', 'receiver'),
    transactionType: textOf('transactionType', 'txnType'),
    txnStatus: textOf('txnStatus'),
    initiator: textOf('initiator'),
    fromToName: textOf('fromToName'),
    transactionPayId: textOf('transactionPayId'),
    merchantInfo: isRecord(entry.merchantInfo) ? entry.merchantInfo : {},
    date: date ? parseTransactionDate(date) : new Date(serverNow()),
    canRemake: entry.canRemake === true,
    canCallFrom: entry.canCallFrom === true,
    canSendSMS: entry.canSendSMS === true,
    canCancel: entry.canCancel === true,
    status: textOf('status') || undefined,
  };
}
