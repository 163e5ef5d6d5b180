// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { expect, it, vi } from 'vitest';
import { useNewDay } from './useNewDay';

it('renews once for whoever comes back on another day', async () => {
  vi.useFakeTimers({ now: new Date(2026, 4, 31, 22), toFake: ['Date'] });
  const renew = vi.fn();
  const Page = () => {
    useNewDay(renew);
    return null;
  };
  await act(() => render(<Page />, document.body));
  const comeBack = (date: Date) => {
    vi.setSystemTime(date);
    document.dispatchEvent(new Event('visibilitychange'));
    return renew.mock.calls.length;
  };
  const returns = [new Date(2026, 4, 31, 23), new Date(2026, 5, 1, 7), new Date(2026, 5, 1, 9)];
  expect(returns.map(comeBack)).toEqual([0, 1, 1]);
  vi.useRealTimers();
});
