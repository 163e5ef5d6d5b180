// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest';
import { checkInternet } from '../platform/checkInternet';

vi.mock('../platform/checkInternet', () => ({ checkInternet: vi.fn(async () => false) }));

let network: typeof import('./networkReturns');
const returns = () => network.networkReturns.value;

beforeEach(async () => {
  vi.useFakeTimers();
  vi.mocked(checkInternet).mockClear().mockResolvedValue(false);
  vi.resetModules();
  network = await import('./networkReturns');
  return () => vi.useRealTimers();
});

it('however long there was no network, it tells soon that there is one again, and asks nothing after that', async () => {
  network.noteLoss('a');
  await vi.advanceTimersByTimeAsync(3600_000);
  expect([returns(), network.isNetworkLost()]).toEqual([0, true]);
  vi.mocked(checkInternet).mockClear().mockResolvedValue(true);
  await vi.advanceTimersByTimeAsync(10_000);
  expect([returns(), network.isNetworkLost()]).toEqual([1, false]);
  await vi.advanceTimersByTimeAsync(3600_000);
  expect([returns(), vi.mocked(checkInternet).mock.calls.length]).toEqual([1, 1]);
});

it('what always fails is left in peace for half a minute at a time, and makes nothing else wait', async () => {
  vi.mocked(checkInternet).mockResolvedValue(true);
  const stop = network.networkReturns.subscribe(() => network.noteLoss('broken'));
  await vi.advanceTimersByTimeAsync(3600_000);
  const known = returns();
  expect(known).toBeLessThan(130);
  network.noteLoss('a');
  await vi.advanceTimersByTimeAsync(2000);
  expect(returns()).toBe(known + 1);
  stop();
});
