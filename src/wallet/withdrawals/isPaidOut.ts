import { ApiClient } from '../../backend/ApiClient';
import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { tryParseNumber } from '../../core/values/tryParseNumber';
import { TransactionHistory } from '../../money/history/TransactionHistory';
import { directionOf } from '../../money/history/transactionTexts';
import { isPending } from './checkPendingWithdrawals';
import type { PendingWithdrawal } from './PendingWithdrawal';

/** Some histories know no seconds. */
const MINUTE_MS = 60_000;

/** An agent's cancellation takes it from those that wait, too: only the history tells that the money has gone. */
export async function isPaidOut(withdrawal: PendingWithdrawal, pin: string): Promise<boolean> {
  const { transactionId, amount, date } = withdrawal;
  if (await isPending(transactionId)) return false;
  const history = new TransactionHistory(container.get(ApiClient));
  const { transactions } = await history.fetchLastTransactions(container.get(StoreData).ownNumber, pin);
  return transactions.some(
    (item) =>
      directionOf(item) === 'out' &&
      tryParseNumber(item.transactionAmount) === amount &&
      item.date.getTime() > date.getTime() - MINUTE_MS,
  );
}
