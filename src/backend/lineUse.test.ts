/*
 * Holds one call open on the line and checks that a remembered value shows its stored state at
 * once, but is fetched anew only when the line is free or the caller wants it now.
 */
import { expect, it, vi } from 'vitest';
import { lateAnswer } from '../testing/lateAnswer';
import { signedInStore } from '../testing/signedInStore';
import { usingLine } from './lineUse';
import { Remembered } from './Remembered';

it('what is shown already is asked anew after what somebody waits for', async () => {
  const fetch = vi.fn(async () => 'new');
  const seen = new Remembered({ fetch, read: String, storedAs: 'ads' }, await signedInStore({ ads: 'old' }));
  const balance = lateAnswer();
  const asked = usingLine(balance.answer);
  const visit = seen.load();
  await vi.waitFor(() => expect(seen.value).toBe('old'));
  expect(fetch).not.toHaveBeenCalled();
  await seen.load({ showNow: true });
  expect([seen.value, fetch.mock.calls.length]).toEqual(['new', 1]);
  // Ending the call lets the waiting first visit fetch too, which makes two.
  balance.send('75 P');
  await Promise.all([asked, visit]);
  expect(fetch).toHaveBeenCalledTimes(2);
});
