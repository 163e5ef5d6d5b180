import type { DataMap } from '../../../core/StoreData';
import { parseDateText } from '../../../widgets/dates/parseDateText';
import { isRecord } from '../readRows';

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

/** The back end's lists name the same things differently. A date that can't be read fails. */
export function parseTransactionItem(entry: DataMap): TransactionItem {
  const textOf = (...names: string[]) =>
    String(names.map((name) => entry[name]).find((value) => value != null) ?? '');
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
    date: parseTransactionDate(textOf('date', 'correctionDate')),
    canRemake: entry.canRemake === true,
    canCallFrom: entry.canCallFrom === true,
    canSendSMS: entry.canSendSMS === true,
    canCancel: entry.canCancel === true,
    status: textOf('status') || undefined,
  };
}

const DAY_FIRST = /^\s*(\d{1,2})-(\d{1,2})-(\d{4})\s+(\d{1,2}):(\d{1,2})/;

/** Without a date it is now. */
function parseTransactionDate(text: string): Date {
  if (!text) return new Date();
  const isoDate = parseDateText(text);
  if (isoDate) return isoDate;
  const parts = DAY_FIRST.exec(text)?.slice(1).map(Number);
  if (!parts) throw new RangeError(`No date: ${text}`);
  const [day = 1, month = 1, year, hours, minutes] = parts;
  return new Date(year as number, month - 1, day, hours, minutes);
}
