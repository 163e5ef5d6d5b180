import { container } from '../../core/Container';
import { isSignedIn } from '../../core/customer';
import { debugLog } from '../../core/debugLog';
import { StoreData } from '../../core/StoreData';
import { BrowserJsonStore } from '../../platform/BrowserJsonStore';
import { DeviceVault, isSealed } from '../../platform/DeviceVault';
import { lockIsFree } from '../../platform/tabLock';
import { lockOf, NOTES, type NotedPayment, removeNote } from './notePayment';

let telling: Promise<void> | undefined;

/** Tells the customer about payments that the app was closed over: nobody knows what has become of them. */
export function tellLostPayments(): Promise<void> {
  telling ??= tellEach().finally(() => {
    telling = undefined;
  });
  return telling;
}

async function tellEach(): Promise<void> {
  for (const { id, payment } of await readOwnNotes()) {
    // Another tab may still be paying. It tells the end itself, and takes the note away.
    await lockIsFree(lockOf(id));
    if (!(await readOwnNotes()).some((note) => note.id === id)) continue;
    const { tellUnknown } = await import('../ends/tellUnknown');
    await tellUnknown(JSON.parse(await container.get(DeviceVault).unseal(payment)));
    await removeNote(id);
  }
}

async function readOwnNotes(): Promise<readonly NotedPayment[]> {
  const storeData = container.get(StoreData);
  try {
    const notes = (await container.get(BrowserJsonStore).read(NOTES)) as readonly NotedPayment[] | undefined;
    const isOwn = ({ msisdn, payment }: NotedPayment) => msisdn === storeData.ownNumber && isSealed(payment);
    return isSignedIn.in(storeData) ? (notes ?? []).filter(isOwn) : [];
  } catch (error) {
    debugLog('The payments under way could not be read', error);
    return [];
  }
}
