import { expect, it, vi } from 'vitest';
import { Debouncer } from './Debouncer';

it('runs only the last action, and none once it is cancelled', () => {
  vi.useFakeTimers();
  const search = vi.fn();
  const debouncer = new Debouncer(600);
  for (const text of ['s', 'sh', 'shoe']) {
    debouncer.debounce(() => search(text));
    vi.advanceTimersByTime(599);
  }
  vi.advanceTimersByTime(1);
  debouncer.debounce(() => search('late'));
  debouncer.cancelDebounce();
  vi.runAllTimers();
  vi.useRealTimers();
  expect(search.mock.calls).toEqual([['shoe']]);
});
