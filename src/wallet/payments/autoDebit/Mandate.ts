import { dateOf } from '../../../core/values/dateOf';
import { type Fields, textOf } from '../../../core/values/fieldReaders';
import { stripReceiverTag } from '../../../money/history/transactionTexts';

/** Leave to take money from the customer's account again and again. */
export interface Mandate {
  referenceId: string;
  amount: string;
  /** An ISO 4217 code; that of the country when absent. */
  currency?: string;
  creditorName: string;
  creditorNumber: string;
  /** The number that has set it up; "" when nobody knows. */
  initiator: string;
  /** Such as "P2P". */
  serviceName: string;
  reason: string;
  /** Such as "MONTHLY". */
  frequency: string;
  paymentDate?: Date;
  nextPaymentDate?: Date;
  paymentEndDate?: Date;
  isRevocable: boolean;
  canCall: boolean;
}

/** Nothing for a row that tells neither which it is nor how much it takes. */
export function readMandate(row: Fields): Mandate | undefined {
  const text = (name: string) => textOf(row[name]) ?? '';
  const [referenceId, amount] = [text('referenceId'), text('amount')];
  if (!referenceId && !amount) return undefined;
  return {
    referenceId,
    amount,
    currency: textOf(row.currency),
    creditorName: text('creditorName'),
    creditorNumber: stripReceiverTag(text('creditorMSISDN')),
    initiator: stripReceiverTag(text('initiator')),
    serviceName: text('serviceName'),
    reason: stripReceiverTag(text('creditorId')),
    frequency: text('paymentFrequency'),
    paymentDate: dateOf(row.paymentDate),
    nextPaymentDate: dateOf(row.nextPaymentDate),
    paymentEndDate: dateOf(row.paymentEndDate),
    // By its reference it is stopped.
    isRevocable: referenceId !== '' && !isDenied(row.isRevocableByCustomer),
    canCall: !isDenied(row.canCallFrom),
  };
}

/** Only a plain no forbids something. */
function isDenied(value: unknown): boolean {
  return /^(false|n|no)$/i.test(String(value).trim());
}
