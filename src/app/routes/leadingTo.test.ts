// @vitest-environment happy-dom
import { expect, it, onTestFinished, vi } from 'vitest';
import { leadingTo } from './leadingTo';

it('the next page’s code leaves the network to what a tap asks for', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const next = vi.fn(async () => {});
  await leadingTo(next, async () => () => null, 5000).load();
  for (let tap = 0; tap < 3; tap++) {
    vi.advanceTimersByTime(4000);
    document.body.click();
  }
  vi.advanceTimersByTime(4999);
  expect(next).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1);
  document.body.click();
  vi.advanceTimersByTime(60_000);
  expect(next).toHaveBeenCalledOnce();
});
