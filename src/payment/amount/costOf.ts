import { addMoney } from '../../core/values/addMoney';

/** What a payment costs, for the last look and the receipt. Without a known fee, which is null there, nobody can tell the total. */
export function costOf(amount: number, fees: number | undefined) {
  return fees === undefined ? { amount, fees: null } : { amount, fees, total: addMoney(amount, fees) };
}
