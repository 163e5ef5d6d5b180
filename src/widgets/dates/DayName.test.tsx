// @vitest-environment happy-dom
import { render } from 'preact';
import { expect, it, vi } from 'vitest';
import { signedInStore } from '../../testing/signedInStore';
import { DayName } from './DayName';

it('is no longer today for whoever comes back the day after', async () => {
  await signedInStore();
  vi.useFakeTimers({ now: new Date(2026, 4, 3, 22), toFake: ['Date'] });
  render(<DayName date={new Date()} />, document.body);
  expect(document.body.textContent).toContain('TODAY');
  vi.setSystemTime(new Date(2026, 4, 4, 7));
  await vi.waitFor(() => {
    document.dispatchEvent(new Event('visibilitychange'));
    expect(document.body.textContent).toContain('YESTERDAY');
  });
  vi.useRealTimers();
});
