/*
 * Plays three tries of a deed through one call object, with the network step replaced by a mock
 * that ends them as told. The ids are turned into letters by first appearance, so equal letters
 * mean that a try went as the same call.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import type { ApiClient } from './ApiClient';
import { ApiError } from './ApiError';
import { RepeatableCall } from './RepeatableCall';
import { type Outcome, sendOnce } from './sendOnce';

vi.mock('./sendOnce', () => ({ sendOnce: vi.fn() }));

const LOST: Outcome = { outcome: 'unknown' };
const SENT: Outcome = { outcome: 'sent', answer: {} };
/**
 * Status 0 stands for a call that was never sent, so the lost id is kept; 400 is an answer and
 * clears it.
 */
const refused = (status: number): Outcome => ({ outcome: 'refused', error: new ApiError('Non', status) });

beforeEach(() => {
  vi.clearAllMocks();
});

it.each<[string, [deed: string, end: Outcome][], ids: string]>([
  [
    'after a lost answer it is the same call',
    [
      ['a', LOST],
      ['a', LOST],
      ['a', SENT],
    ],
    'AAA',
  ],
  [
    'another deed is another call',
    [
      ['a', LOST],
      ['b', LOST],
      ['a', SENT],
    ],
    'ABC',
  ],
  [
    'after an answer it is a new one',
    [
      ['a', LOST],
      ['a', refused(400)],
      ['a', SENT],
    ],
    'AAB',
  ],
  [
    'what has not left the phone changes nothing',
    [
      ['a', LOST],
      ['a', refused(0)],
      ['a', SENT],
    ],
    'AAA',
  ],
])('%s', async (_what, tries, ids) => {
  const call = new RepeatableCall();
  const seen: unknown[] = [];
  for (const [deed, end] of tries) {
    // The id is added only inside the function handed to sendOnce, so the mock has to run it.
    vi.mocked(sendOnce).mockImplementationOnce(async (_api, makeCall) => {
      seen.push(makeCall((pin) => pin).id);
      return end;
    });
    await call.send({} as ApiClient, deed, () => ({ path: '/pin', body: {} }));
  }
  // A Set keeps the order of insertion: ids x, x, y give the names x, y and the text "AAB".
  const names = [...new Set(seen)];
  expect(seen.map((id) => 'ABC'[names.indexOf(id)]).join('')).toBe(ids);
});
