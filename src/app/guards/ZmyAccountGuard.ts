import { container } from '../../core/Container';
import type { Guard, Refusal, Visit } from '../../core/navigation/route';
import { StoreData } from '../../core/StoreData';
import { hasNoZmyAccount } from '../../session/moneyAccount/hasNoZmyAccount';

/** Leads a customer without a money account home, and offers to open one there: when the app starts with such an
 * address, nothing could be seen before. */
export class ZmyAccountGuard implements Guard {
  async check({ refused }: Visit): Promise<'allowed' | Refusal> {
    const storeData = container.get(StoreData);
    await storeData.loadStoreData();
    // Whoever is turned away already needs no offer, and an address may ask for the account twice.
    if (refused || !hasNoZmyAccount(storeData)) return 'allowed';
    return { redirect: '/home', afterwards: offerAccount };
  }
}

async function offerAccount(): Promise<void> {
  const { proposeMoneyAccount } = await import('../../money/invitation/proposeMoneyAccount');
  await proposeMoneyAccount();
}
