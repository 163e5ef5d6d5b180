import { dateOf } from '../../../core/values/dateOf';
import { type Fields, isTrue, textOf } from '../../../core/values/fieldReaders';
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

/** Nothing for one without a readable date: nobody could tell when it is due. */
export function readMandate(row: Fields): Mandate | undefined {
  const paymentDate = dateOf(row.paymentDate);
  if (!paymentDate) return undefined;
  const text = (name: string) => textOf(row[name]) ?? '';
  return {
    referenceId: text('referenceId'),
    amount: text('amount'),
    creditorName: text('creditorName'),
    creditorNumber: stripReceiverTag(text('creditorMSISDN')),
    serviceName: text('serviceName'),
    frequency: text('paymentFrequency'),
    paymentDate,
    paymentEndDate: dateOf(row.paymentEndDate),
    isRevocable: isTrue(row.isRevocableByCustomer),
  };
}
