import { expect, it } from 'vitest';
import type { Outcome } from '../../backend/sendOnce';
import { type PaymentState, paymentWays } from './PaymentState';

const sent: Outcome = { outcome: 'sent', answer: '' };
const unknown: Outcome = { outcome: 'unknown' };

const states: PaymentState[] = [
  { name: 'awaited' },
  { name: 'shown', end: sent },
  { name: 'untold', end: sent },
  { name: 'untold', end: unknown },
  { name: 'doubted', end: unknown },
  { name: 'told' },
  { name: 'muted' },
];

/** What becomes of each state, in the same order. */
it.each<[string, (state: PaymentState) => PaymentState, string]>([
  ['missed', paymentWays.missed, 'awaited untold untold untold doubted told muted'],
  ['looked up', paymentWays.lookedUp, 'awaited shown untold untold untold told told'],
  ['told', paymentWays.told, 'awaited told told told muted told muted'],
])('%s', (_event, way, expected) => {
  expect(states.map((state) => way(state).name).join(' ')).toEqual(expected);
});
