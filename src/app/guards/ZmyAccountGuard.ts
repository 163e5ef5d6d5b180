import { container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import type { Guard, Refusal, Visit } from '../../core/navigation/route';
import { StoreData } from '../../core/StoreData';
import { inTime } from '../../core/values/inTime';
import { hasNoZmyAccount } from '../../session/moneyAccount/hasNoZmyAccount';
import { isAccountMissingNow } from '../../session/moneyAccount/moneyState';
import { ZmyAccount } from '../../session/moneyAccount/ZmyAccount';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';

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
    const ask = () => inTime(container.get(ZmyAccount).checkRegistrantZmyState(storeData.ownNumber));
    // A tap has to show that it counts; at a start there is nothing to cover yet.
    const isTap = container.get(Navigator).currentPage !== undefined;
    if (isAnswerOld) await (isTap ? whileWaiting(ask) : ask());
    return hasNoZmyAccount(storeData) ? { redirect: '/home', afterwards: offerAccount } : 'allowed';
  }
}

async function offerAccount(): Promise<void> {
  const { proposeMoneyAccount } = await import('../../money/invitation/proposeMoneyAccount');
  await proposeMoneyAccount();
}
