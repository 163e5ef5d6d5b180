import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { StoreData } from '../../core/StoreData';
import { writtenInTime } from '../../core/writtenInTime';
import { BrowserJsonStore } from '../../platform/BrowserJsonStore';
import { randomUuid } from '../../platform/deviceId';
import { holdLock } from '../../platform/tabLock';
import type { OpenEnd } from '../ends/tellUnknown';

/** A payment that was sent, and whose end the customer has not been told yet. It holds no secret. */
export interface NotedPayment extends OpenEnd {
  id: string;
  /** Whose payment it is: nobody else is told about it. */
  msisdn: string;
}

export interface Note {
  /** The customer knows how it has ended. */
  end(): Promise<void>;
}

export const NOTES = 'paymentsUnderWay';

/**
 * Notes on the device what is about to be sent, so that the next start can tell about it if the app doesn't live to see
 * the end. A device that can't write stops no payment.
 */
export async function notePayment(payment: OpenEnd): Promise<Note> {
  const id = randomUuid();
  const msisdn = String(container.get(StoreData).data.msisdn);
  const letGo = holdLock(lockOf(id));
  await changeNotes((notes) => [...notes, { ...payment, id, msisdn }]);
  return {
    end: async () => {
      await changeNotes((notes) => notes.filter((note) => note.id !== id));
      letGo();
    },
  };
}

export async function changeNotes(
  change: (notes: readonly NotedPayment[]) => readonly NotedPayment[],
): Promise<void> {
  const written = container
    .get(BrowserJsonStore)
    .update(NOTES, (stored) => change(Array.isArray(stored) ? stored : []))
    .catch((error) => debugLog('The payments under way could not be noted', error));
  await writtenInTime(written);
}

/** The name of what a tab holds for as long as it takes care of a payment. */
export function lockOf(id: string): string {
  return `payment ${id}`;
}
