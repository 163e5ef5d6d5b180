import { textOf } from '../core/values/fieldReaders';
import { areWithdrawalsAsked } from '../wallet/withdrawals/checkPendingWithdrawals';
import type { PushNotification } from './PushNotification';

/** The withdrawal that a message asks about, where the operator wants customers to be asked. */
export function withdrawalOf({ payload }: PushNotification): string | undefined {
  return areWithdrawalsAsked() ? textOf(payload.id) : undefined;
}
