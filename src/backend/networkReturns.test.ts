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

it('tells that there is a network again once something is answered, also to those who only wait', async () => {
  network.noteAnswer();
  await vi.advanceTimersByTimeAsync(60_000);
  expect([returns(), vi.mocked(checkInternet).mock.calls.length]).toEqual([0, 0]);

  network.noteLoss();
  network.noteAnswer();
  network.noteAnswer();
  await vi.advanceTimersByTimeAsync(1000);
  expect([returns(), network.isNetworkLost()]).toEqual([1, false]);

  network.noteLoss();
  await vi.advanceTimersByTimeAsync(20_000);
  expect(returns()).toBe(1);
  vi.mocked(checkInternet).mockResolvedValue(true);
  await vi.advanceTimersByTimeAsync(30_000);
  expect(returns()).toBe(2);
});

it('comes ever later to what fails each time while all else is answered, until there is another network', async () => {
  vi.mocked(checkInternet).mockResolvedValue(true);
  const told: number[] = [];
  const start = Date.now();
  const stop = network.networkReturns.subscribe((count) => {
    if (count) told.push((Date.now() - start) / 1000);
    network.noteLoss();
  });
  await vi.advanceTimersByTimeAsync(24 * 3600_000);
  expect(told.length).toBeLessThan(10);

  const before = returns();
  network.noteNewNetwork();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(returns()).toBeGreaterThan(before + 1);
  stop();
});
