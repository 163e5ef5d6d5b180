import type { DataMap } from '../../../core/StoreData';
import { parseTransactionDate } from '../../accounts/history/parseTransactionDate';
import { stripReceiverTag } from '../../accounts/history/transactionTexts';

/** Leave to take money from the customer's account again and again. */
export interface Mandate {
  referenceId: string;
  amount: string;
  creditorName: string;
  creditorNumber: string;
  serviceName: string;
  /** Such as "MONTHLY". */
  frequency: string;
  paymentDate: Date;
  paymentEndDate?: Date;
  isRevocable: boolean;
}

/** A mandate without a readable date fails its list. */
export function readMandate(entry: DataMap): Mandate {
  const textOf = (name: string) => String(entry[name] ?? '');
  const end = textOf('paymentEndDate');
  return {
    referenceId: textOf('referenceId'),
    amount: textOf('amount'),
    creditorName: textOf('creditorName'),
    creditorNumber: stripReceiverTag(textOf('creditorMSISDN')),
    serviceName: textOf('serviceName'),
    frequency: textOf('paymentFrequency'),
    paymentDate: parseTransactionDate(textOf('paymentDate')),
    paymentEndDate: end ? parseTransactionDate(end) : undefined,
    isRevocable: entry.isRevocableByCustomer === true,
  };
}
