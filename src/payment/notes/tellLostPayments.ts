import { container } from '../../core/Container';
import { isSignedIn } from '../../core/customer';
import { debugLog } from '../../core/debugLog';
import { StoreData } from '../../core/StoreData';
import { BrowserJsonStore } from '../../platform/BrowserJsonStore';
import { DeviceVault, isSealed, type Sealed } from '../../platform/DeviceVault';
import { lockIsFree } from '../../platform/tabLock';
import { takeFromTab } from '../../platform/tabMemory';
import { anyPayment } from '../ends/anyPayment';
import type { OpenEnd } from '../ends/tellUnknown';
import { lockOf, NOTES, type NotedPayment, removeNote, TOLD } from './notePayment';

let telling: Promise<void> | undefined;

/** Tells the customer about payments that the app was closed over: nobody knows what has become of them. */
export function tellLostPayments(): Promise<void> {
  telling ??= tellEach().finally(() => {
    telling = undefined;
  });
  return telling;
}

async function tellEach(): Promise<void> {
  const told = takeFromTab(TOLD);
  for (const { id, payment } of await readOwnNotes()) {
    if (id === told) {
      await removeNote(id);
      continue;
    }
    // Another tab may still be paying. It tells the end itself, and takes the note away.
    await lockIsFree(lockOf(id));
    if (!(await readOwnNotes()).some((note) => note.id === id)) continue;
    const { tellUnknown } = await import('../ends/tellUnknown');
    await tellUnknown(await readNote(payment));
    await removeNote(id);
  }
}

/** The key to it may be gone, with the browser's data: then the customer learns at least that there was a payment. */
async function readNote(payment: Sealed): Promise<OpenEnd> {
  try {
    return JSON.parse(await container.get(DeviceVault).unseal(payment));
  } catch (error) {
    debugLog('The note of a payment can’t be read', error);
    return anyPayment();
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
