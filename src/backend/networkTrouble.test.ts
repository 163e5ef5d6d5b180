// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest';
import { networkBanner, showNetworkBanner } from './networkBanner';
import { noteAnswer, noteLoss } from './networkReturns';
import { endNetworkTrouble, noteLostCall, watchNetwork } from './networkTrouble';

vi.mock('../platform/checkInternet', () => ({ checkInternet: async () => false }));

it('the banner comes for 13 calls lost in 30 seconds, not for 12, and stays until no more get lost', async () => {
  vi.useFakeTimers();
  const ping = vi.fn(async (since: number) => endNetworkTrouble(since));
  const stop = watchNetwork(ping);
  const wait = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);
  const lose = (calls: number) => Array.from({ length: calls }).forEach(noteLostCall);
  const known = () => [networkBanner.value, ping.mock.calls.length];

  lose(12);
  await wait(30);
  lose(12);
  await wait(30);
  expect(known()).toEqual([null, 0]);

  lose(13);
  await wait(60);
  expect(known()).toEqual([null, 1]);

  lose(13);
  await wait(29);
  for (let time = 0; time < 20; time++) {
    lose(1);
    await wait(2);
    expect(networkBanner.value).toBe(time < 2 ? null : 'other');
  }
  await wait(8);
  expect(networkBanner.value).toBeNull();
  ping.mockClear();
  await wait(3600);
  expect(known()).toEqual([null, 0]);

  // The customer finds the network again before the app looks for it.
  noteLoss('a page');
  showNetworkBanner('other');
  ping.mockResolvedValueOnce();
  await wait(60);
  expect(known()).toEqual(['other', 1]);
  noteAnswer('a page');
  await wait(5);
  expect(known()).toEqual([null, 2]);
  stop();
  vi.useRealTimers();
});
