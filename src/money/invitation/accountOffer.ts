import { loadOnTap } from '../../backend/loadOnTap';
import { allowedWalletsFor } from '../../catalogue/states/allowedWalletsFor';
import type { TellWhy } from '../../catalogue/states/TellWhy';
import { container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import { StoreData } from '../../core/StoreData';
import { inTime } from '../../core/values/inTime';
import { hasNoZmyAccount } from '../../session/moneyAccount/hasNoZmyAccount';
import { isAccountMissingNow } from '../../session/moneyAccount/moneyState';
import { ZmyAccount } from '../../session/moneyAccount/ZmyAccount';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';

/** What offers a money account, where nothing else may pay on a published page, to whoever has none. */
export async function accountOfferFor(page: string): Promise<TellWhy | undefined> {
  return isPaidWithMoneyOnly(page) && (await isAccountMissing()) ? offerAccount : undefined;
}

/** As far as it is known whose page that is. */
export function isPaidWithMoneyOnly(page: string): boolean {
  return allowedWalletsFor(page)?.toUpperCase() === 'ZMY';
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
  const { proposeMoneyAccount } = await loadOnTap(() => import('./proposeMoneyAccount'));
  await proposeMoneyAccount();
}
