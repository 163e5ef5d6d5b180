import { addMoney } from '../../core/values/addMoney';
import { formatMoney } from '../../widgets/format/formatMoney';
import type { PendingWithdrawal } from './PendingWithdrawal';

/** What leaves the account in all; nothing where nobody can tell the fee. */
export function withdrawalTotal({ amount, fee, tax = 0 }: PendingWithdrawal): string | undefined {
  return fee === undefined ? undefined : formatMoney(addMoney(amount, fee, tax));
}
