import { publishedPageAt } from '../../catalogue/services/publishedPageAt';
import { allowedWalletsFor } from '../../catalogue/states/allowedWalletsFor';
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
  constructor(private readonly isNeededAt = (_address: string) => true) {}

  async check({ address, refused }: Visit): Promise<'allowed' | Refusal> {
    // Whoever is turned away already needs no offer, and an address may ask for the account twice.
    if (refused || !this.isNeededAt(address) || !(await isAccountMissing())) return 'allowed';
    return { redirect: '/home', afterwards: offerAccount };
  }
}

/** Whether nothing but a money account may pay on a published page, as far as it is known whose page that is. */
export function isPaidWithMoneyOnly(address: string): boolean {
  const page = publishedPageAt(address);
  return page !== undefined && allowedWalletsFor(page)?.toUpperCase() === 'ZMY';
}

export async function isAccountMissing(): Promise<boolean> {
  const storeData = container.get(StoreData);
  await storeData.loadStoreData();
  if (!hasNoZmyAccount(storeData)) return false;
  // An agent may have opened one since the last visit.
  const isAnswerOld = isAccountMissingNow.in(storeData) === undefined;
  const ask = () => inTime(container.get(ZmyAccount).checkRegistrantZmyState(storeData.ownNumber));
  // A tap has to show that it counts; at a start there is nothing to cover yet.
  const isTap = container.get(Navigator).currentPage !== undefined;
  if (isAnswerOld) await (isTap ? whileWaiting(ask) : ask());
  return hasNoZmyAccount(storeData);
}

export async function offerAccount(): Promise<void> {
  const { proposeMoneyAccount } = await import('../../money/invitation/proposeMoneyAccount');
  await proposeMoneyAccount();
}
