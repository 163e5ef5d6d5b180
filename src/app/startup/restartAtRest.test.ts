// @vitest-environment happy-dom
import { signal } from '@preact/signals';
import { afterEach, expect, it, vi } from 'vitest';
import type { Navigator } from '../../core/navigation/Navigator';
import { checkInternet } from '../../platform/checkInternet';
import { restartAtRest } from './restartAtRest';

vi.mock('../../platform/checkInternet', () => ({ checkInternet: vi.fn(async () => true) }));
afterEach(() => vi.unstubAllGlobals());

// The last column tells whether a restart is expected. Home alone is open in every case, so only
// the address of the start decides.
it.each([
  ['its icon', '/', true],
  ['its last page', '/home/', true],
  ['a link, whose page is still on its way', '/handle/transfert?amount=500', false],
])(
  'new settings restart an app before its first tap that was opened by %s: %s',
  async (_by, path, restarts) => {
    const reload = vi.fn();
    const start = { name: `https://yondo.example${path}`, type: 'navigate' };
    vi.stubGlobal('location', { reload });
    vi.stubGlobal('performance', { now: () => 0, getEntriesByType: () => [start] });
    vi.stubGlobal('navigator', { userActivation: { hasBeenActive: false } });
    const navigator = { entries: signal([{ address: '/home/' }]) } as unknown as Navigator;
    restartAtRest(navigator, { isUrgent: true });
    // Where no restart is expected this holds at once, as nothing has been called yet; the turn of
    // the timer below gives an unwanted reload time to show.
    await vi.waitFor(() => expect(vi.mocked(checkInternet).mock.calls.length > 0).toBe(restarts));
    await new Promise((resolve) => setTimeout(resolve));
    expect(reload).toHaveBeenCalledTimes(restarts ? 1 : 0);
    // The mock is shared: calls left from one case would count in the next.
    vi.mocked(checkInternet).mockClear();
  },
);
