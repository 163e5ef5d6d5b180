import { publishedPageAt } from '../../catalogue/services/publishedPageAt';
import type { Guard, Refusal, Visit } from '../../core/navigation/route';
import { isAccountMissing, isPaidWithMoneyOnly, offerAccount } from '../../money/invitation/accountOffer';

/** Leads a customer without a money account home, and offers to open one there: when the app starts with such an
 * address, nothing could be seen before. */
export class ZmyAccountGuard implements Guard {
  constructor(private readonly isNeededAt = (_address: string) => true) {}

  async check({ address, refused }: Visit): Promise<'allowed' | Refusal> {
    // Whoever is turned away already needs no offer, and an address may ask for the account twice.
    if (refused || !this.isNeededAt(address) || !(await isAccountMissing())) return 'allowed';
    return { redirect: '/home', afterwards: offerAccount };
  }
}

/** Whether a published page lies there on which nothing but a money account may pay. */
export function isMoneyNeededAt(address: string): boolean {
  const page = publishedPageAt(address);
  return page !== undefined && isPaidWithMoneyOnly(page);
}
