import { expect, it } from 'vitest';
import type { Outcome } from '../../backend/sendOnce';
import { NO_PAYMENT, type PaymentState, paymentWays } from './PaymentState';

const sent: Outcome = { outcome: 'sent', answer: '' };
const unknown: Outcome = { outcome: 'unknown' };

const states: PaymentState[] = [
  NO_PAYMENT,
  { name: 'awaited' },
  { name: 'shown', end: sent },
  { name: 'untold', end: sent },
  { name: 'untold', end: unknown },
  { name: 'doubted', end: unknown },
  { name: 'told' },
  { name: 'muted' },
];

/** What becomes of each state, in the same order. In the last two rows another payment has been answered. */
it.each<[string, (state: PaymentState) => PaymentState, string]>([
  ['begun', paymentWays.begun, 'awaited awaited shown untold untold doubted awaited muted'],
  ['missed', paymentWays.missed, 'none awaited untold untold untold doubted told muted'],
  ['looked up', paymentWays.lookedUp, 'none awaited shown untold untold untold told told'],
  ['told', paymentWays.told, 'none told told told told muted told muted'],
  ['a yes', (it) => paymentWays.answered(it, sent), 'shown shown shown shown untold doubted shown shown'],
  ['no answer', (it) => paymentWays.answered(it, unknown), `${'doubted '.repeat(7)}doubted`],
])('%s', (_event, way, expected) => {
  expect(states.map((state) => way(state).name).join(' ')).toEqual(expected);
});
