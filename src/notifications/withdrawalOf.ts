import { textOf } from '../core/values/fieldReaders';
import { areWithdrawalsAsked } from '../wallet/withdrawals/checkPendingWithdrawals';
import type { PushNotification } from './PushNotification';

/**
 * The withdrawal that a message asks about, where the operator wants customers to be asked. One with something of its own
 * to show asks about none.
 */
export function withdrawalOf({ payload, landing }: PushNotification): string | undefined {
  return !landing && areWithdrawalsAsked() ? textOf(payload.id) : undefined;
}
