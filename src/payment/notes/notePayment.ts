import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { StoreData } from '../../core/StoreData';
import { NOTE_PATIENCE_MS, writtenInTime } from '../../core/writtenInTime';
import { BrowserJsonStore } from '../../platform/BrowserJsonStore';
import { DeviceVault, type Sealed } from '../../platform/DeviceVault';
import { randomUuid } from '../../platform/deviceId';
import { takeLock } from '../../platform/tabLock';
import { rememberInTab } from '../../platform/tabMemory';
import type { OpenEnd } from '../ends/tellUnknown';

/** A payment that was sent, and whose end the customer has not been told yet. */
export interface NotedPayment {
  id: string;
  /** Whose payment it is: nobody else is told about it. */
  msisdn: string;
  /** An `OpenEnd`, which says who gets how much. */
  payment: Sealed;
}

export interface Note {
  /** The customer knows how it has ended. */
  end(): Promise<void>;
}

export const NOTES = 'paymentsUnderWay';
/** In the tab's memory: whose end the customer has just been told. */
export const TOLD = 'toldPayment';

/**
 * Notes on the device what is about to be sent, so that the next start can tell about it if the app doesn't live to see
 * the end. A device that can't write stops no payment.
 */
export async function notePayment(payment: OpenEnd): Promise<Note> {
  const id = randomUuid();
  const msisdn = container.get(StoreData).ownNumber;
  const lock = takeLock(lockOf(id));
  const noted = addNote(id, msisdn, payment);
  await writtenInTime(noted, NOTE_PATIENCE_MS);
  return {
    end: async () => {
      await writtenInTime(removeNote(id, noted));
      // Some browser may never give it.
      void lock.then((letGo) => letGo?.());
    },
  };
}

async function addNote(id: string, msisdn: string, end: OpenEnd): Promise<void> {
  try {
    const payment = await container.get(DeviceVault).seal(JSON.stringify(end));
    await changeNotes((notes) => [...notes, { id, msisdn, payment }]);
  } catch (error) {
    debugLog('The payment could not be noted', error);
  }
}

/** The customer knows how the payment has ended, of which the phone may still be writing that it began. */
export async function removeNote(id: string, noted?: Promise<void>): Promise<void> {
  // The app may start anew before the note is off the phone.
  rememberInTab(TOLD, id);
  await noted;
  await writtenInTime(changeNotes((notes) => notes.filter((note) => note.id !== id)));
}

async function changeNotes(
  change: (notes: readonly NotedPayment[]) => readonly NotedPayment[],
): Promise<void> {
  await container
    .get(BrowserJsonStore)
    .update(NOTES, (stored) => change(Array.isArray(stored) ? stored : []))
    .catch((error) => debugLog('The payments under way could not be noted', error));
}

/** The name of what a tab holds for as long as it takes care of a payment. */
export function lockOf(id: string): string {
  return `payment ${id}`;
}
