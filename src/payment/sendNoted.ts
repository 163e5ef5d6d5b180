import type { Outcome } from '../backend/sendOnce';
import { container } from '../core/Container';
import { isPaymentSent } from '../core/paymentUnderWay';
import { TariffService } from '../money/tariffs/TariffService';
import { coverBalances } from './ends/balanceAfter';
import type { OpenEnd } from './ends/tellUnknown';
import { noteTry } from './lastLook/triedAccount';
import { type Note, notePayment } from './notes/notePayment';

/** A payment that has gone out. */
export interface NotedSending {
  result: Outcome;
  note: Note;
}

/**
 * Notes a payment on the device and sends it: the app may be closed at any moment. A refusal is told at once, since a
 * blocked customer, say, first gets a way out.
 */
export async function sendNoted(
  end: OpenEnd,
  send: (onRefused: () => void) => Promise<Outcome>,
): Promise<NotedSending> {
  isPaymentSent.value = true;
  const note = await notePayment(end);
  let ended: Promise<void> | undefined;
  const result = await send(() => {
    ended = note.end();
  });
  noteTry({ isInVain: result.outcome === 'refused' });
  await ended;
  return { result, note };
}

/** What an end means for the rest of the app. One that nobody knows is noted until the customer has read so. */
export function heedEnd({ result, note }: NotedSending): void {
  if (result.outcome === 'refused') container.get(TariffService).renew(result.error.message);
  if (result.outcome === 'unknown') void coverBalances();
  else void note.end();
}
