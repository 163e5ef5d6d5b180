import { type Fields, numberOf, textOf } from '../../core/values/fieldReaders';
import { momentOf } from '../../core/values/momentOf';
import type { TariffService } from '../../money/tariffs/TariffService';
import { WITHDRAWAL_TARIFF } from './withdrawalFee';

/** Money that an agent is about to pay out, once the customer has agreed. */
export interface PendingWithdrawal {
  transactionId: string;
  date: Date;
  /** The agent's number. */
  initiator: string;
  amount: number;
  tax?: number;
  /** Nothing when the price list could not tell it. */
  fee?: number;
}

/** Nothing for a row that lacks its id, its date or its amount: nobody can agree to that. */
export async function readPendingWithdrawal(
  row: Fields,
  tariffs: TariffService,
): Promise<PendingWithdrawal | undefined> {
  const transactionId = textOf(row.transactionId)?.trim();
  const date = momentOf(row.date);
  const amount = numberOf(row.amount);
  if (!transactionId || !date || amount === undefined) return undefined;
  return {
    transactionId,
    date,
    initiator: textOf(row.initiator) ?? '',
    amount,
    tax: numberOf(row.tax),
    fee: await tariffs.priceOf(amount, ...WITHDRAWAL_TARIFF),
  };
}
