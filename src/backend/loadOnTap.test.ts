import { beforeEach, expect, it, vi } from 'vitest';
import { loadOnTap } from './loadOnTap';
import { dismissNetworkBanner, networkBanner } from './networkBanner';

const fetch = vi.fn();
const reload = vi.fn();
beforeEach(() => {
  vi.clearAllMocks();
  vi.stubGlobal('fetch', fetch);
  vi.stubGlobal('location', { reload });
  vi.stubGlobal('navigator', { onLine: true });
  dismissNetworkBanner();
});

it('a short interruption goes unnoticed', async () => {
  const load = vi.fn().mockRejectedValueOnce(new TypeError('offline')).mockResolvedValueOnce('code');
  expect(await loadOnTap(load)).toBe('code');
  expect(networkBanner.value).toBeNull();
});

it.each([
  ['says so without a network', () => Promise.reject(new TypeError('offline')), 0],
  ['starts anew where a browser never asks again', async () => ({ status: 200 }), 1],
])('%s', async (_what, probe, restarts) => {
  fetch.mockImplementation(probe);
  await expect(loadOnTap(() => Promise.reject(new TypeError('no script')))).rejects.toThrow('no script');
  expect(networkBanner.value).not.toBeNull();
  expect(reload).toHaveBeenCalledTimes(restarts);
});
