import { outside, type Purse } from './Ledger';
import type { World } from './World';

/** Where lines borrow airtime and data from: what is missing there is owed. */
export function lenderOf(msisdn: string): Purse {
  return outside(`Bolanu ${msisdn}`);
}

export function owedBy(world: World, msisdn: string): number {
  return Math.max(0, -world.ledger.balance(lenderOf(msisdn)));
}

/** The next airtime pays the loan first. */
export function payLoanBack(world: World, line: Purse): void {
  const amount = Math.min(owedBy(world, line.msisdn), world.ledger.balance(line));
  if (amount > 0)
    world.ledger.transfer({ service: 'LOAN_BACK', from: line, to: lenderOf(line.msisdn), amount });
}
