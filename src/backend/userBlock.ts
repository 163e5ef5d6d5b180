import type { StoreData } from '../core/StoreData';

/** Published pages read it, too. */
const LIVE = 'clientBlockingState';
const BLOCKED = 'USER_BLOCKED';

/** Whether wrong PINs have closed the customer's money account, as far as the back end has told. */
export function isUserBlocked({ liveState }: StoreData): boolean {
  return liveState.getLiveValue(LIVE) === BLOCKED;
}

export function setUserBlocked({ liveState }: StoreData, isBlocked: boolean): void {
  liveState.setLiveValue(LIVE, isBlocked ? BLOCKED : '');
}
