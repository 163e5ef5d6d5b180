import { dateOf } from '../../../core/values/dateOf';
import { type Fields, textOf } from '../../../core/values/fieldReaders';
import { stripReceiverTag } from '../../accounts/history/transactionTexts';

/** Leave to take money from the customer's account again and again. */
export interface Mandate {
  referenceId: string;
  amount: string;
  creditorName: string;
  creditorNumber: string;
  /** Such as "P2P". */
  serviceName: string;
  reason: string;
  /** Such as "MONTHLY". */
  frequency: string;
  paymentDate: Date;
  nextPaymentDate?: Date;
  paymentEndDate?: Date;
  isRevocable: boolean;
  canCall: boolean;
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
    reason: stripReceiverTag(text('creditorId')),
    frequency: text('paymentFrequency'),
    paymentDate,
    nextPaymentDate: dateOf(row.nextPaymentDate),
    paymentEndDate: dateOf(row.paymentEndDate),
    isRevocable: !isDenied(row.isRevocableByCustomer),
    canCall: !isDenied(row.canCallFrom),
  };
}

/** Only a plain no forbids something. */
function isDenied(value: unknown): boolean {
  return /^(false|n|no)$/i.test(String(value).trim());
}
