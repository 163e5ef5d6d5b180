import { container } from '../../core/Container';
import type { Guard, Refusal, Visit } from '../../core/navigation/route';
import { StoreData } from '../../core/StoreData';
import { inTime } from '../../core/values/inTime';
import { hasNoZmyAccount } from '../../session/moneyAccount/hasNoZmyAccount';
import { isAccountMissingNow } from '../../session/moneyAccount/moneyState';
import { ZmyAccount } from '../../session/moneyAccount/ZmyAccount';

/** Leads a customer without a money account home, and offers to open one there: when the app starts with such an
 * address, nothing could be seen before. */
export class ZmyAccountGuard implements Guard {
  async check({ refused }: Visit): Promise<'allowed' | Refusal> {
    const storeData = container.get(StoreData);
    await storeData.loadStoreData();
    // Whoever is turned away already needs no offer, and an address may ask for the account twice.
    if (refused || !hasNoZmyAccount(storeData)) return 'allowed';
    // An agent may have opened one since the last visit.
    const isAnswerOld = isAccountMissingNow.in(storeData) === undefined;
    if (isAnswerOld) await inTime(container.get(ZmyAccount).checkRegistrantZmyState(storeData.ownNumber));
    return hasNoZmyAccount(storeData) ? { redirect: '/home', afterwards: offerAccount } : 'allowed';
  }
}

async function offerAccount(): Promise<void> {
  const { proposeMoneyAccount } = await import('../../money/invitation/proposeMoneyAccount');
  await proposeMoneyAccount();
}
