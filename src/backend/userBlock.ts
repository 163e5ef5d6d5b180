import { Live } from '../core/Live';
import type { StoreData } from '../core/StoreData';
import { textOf } from '../core/values/fieldReaders';

const blocking = new Live('clientBlockingState', textOf);
const BLOCKED = 'USER_BLOCKED';

/** Whether wrong PINs have closed the customer's money account, as far as the back end has told. */
export function isUserBlocked(storeData: StoreData): boolean {
  return blocking.in(storeData) === BLOCKED;
}

export function setUserBlocked(storeData: StoreData, isBlocked: boolean): void {
  blocking.set(storeData, isBlocked ? BLOCKED : '');
}
