import { hasMoved } from '../../money/history/hasMoved';
import { isPending } from './checkPendingWithdrawals';
import type { PendingWithdrawal } from './PendingWithdrawal';

/** An agent's cancellation takes it from those that wait, too: only the history tells that the money has gone. */
export async function isPaidOut(withdrawal: PendingWithdrawal, pin: string): Promise<boolean> {
  const { transactionId, amount, date } = withdrawal;
  if (await isPending(transactionId)) return false;
  return hasMoved({ direction: 'out', amounts: [amount], since: date.getTime() }, pin);
}
