import { container } from '../../core/Container';
import { isSignedIn } from '../../core/customer';
import { debugLog } from '../../core/debugLog';
import { isPaymentUnderWay } from '../../core/paymentUnderWay';
import { StoreData } from '../../core/StoreData';
import { whenTrue } from '../../core/whenTrue';
import { BrowserJsonStore } from '../../platform/BrowserJsonStore';
import { DeviceVault, isSealed, type Sealed } from '../../platform/DeviceVault';
import { whenInForeground } from '../../platform/foreground';
import { takeLock } from '../../platform/tabLock';
import { takeFromTab } from '../../platform/tabMemory';
import { anyPayment } from '../ends/anyPayment';
import { PLACES } from '../ends/places';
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

/** Several tabs may start together: the one that the customer looks at tells. */
async function tellEach(): Promise<void> {
  const told = takeFromTab(TOLD);
  if (told) await removeNote(told);
  await whenInForeground();
  for (const { id } of await readOwnNotes()) {
    if (id === told) continue;
    const letGo = await takeLock(lockOf(id), { mustBeFree: true });
    if (letGo) await tell(id, letGo);
    // Another tab is still paying, or telling. Unless it is closed before the end, nothing is left to tell here.
    else void takeLock(lockOf(id)).then((lock) => tell(id, lock));
  }
}

async function tell(id: string, letGo: (() => void) | undefined): Promise<void> {
  try {
    const { tellUnknown } = await import('../ends/tellUnknown');
    const end = await readBetweenPayments(id);
    if (!end) return;
    await tellUnknown(end);
    await removeNote(id);
  } finally {
    letGo?.();
  }
}

/** On a slow phone the next payment may begin while the note is read: its customer would take the word for that one's. */
async function readBetweenPayments(id: string): Promise<OpenEnd | undefined> {
  await whenTrue(() => !isPaymentUnderWay.value);
  const note = (await readOwnNotes()).find((it) => it.id === id);
  const end = note && (await readNote(note.payment));
  return isPaymentUnderWay.peek() ? readBetweenPayments(id) : end;
}

/**
 * The key to it may be gone, with the browser's data, or a newer release has written it, which the operator has taken
 * back: then the customer learns at least that there was a payment.
 */
async function readNote(payment: Sealed): Promise<OpenEnd> {
  try {
    const end: OpenEnd = JSON.parse(await container.get(DeviceVault).unseal(payment));
    const isClear = end.text || !end.place || end.place in PLACES;
    return isClear ? end : anyPayment();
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
