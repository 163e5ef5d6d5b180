/*
 * Lets the loading of code fail once or for good, and checks which banner the customer gets. The
 * global fetch is replaced, so the test decides what the look for a connection finds.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { loadOnTap } from './loadOnTap';
import { dismissNetworkBanner, networkBanner } from './networkBanner';

const fetch = vi.fn();
beforeEach(() => {
  vi.clearAllMocks();
  vi.stubGlobal('fetch', fetch);
  vi.stubGlobal('navigator', { onLine: true });
  // The banner outlives a test, so one left open would show up in the next.
  dismissNetworkBanner();
});

it('a short interruption goes unnoticed', async () => {
  // Fails once only: the immediate second try succeeds, before any banner is considered.
  const load = vi.fn().mockRejectedValueOnce(new TypeError('offline')).mockResolvedValueOnce('code');
  expect(await loadOnTap(load)).toBe('code');
  expect(networkBanner.value).toBeNull();
});

it.each([
  ['the network is gone', () => Promise.reject(new TypeError('offline')), 'other'],
  [
    'only a new start brings it',
    async () => new Response('', { headers: { 'content-type': 'image/svg+xml' } }),
    'restart',
  ],
])('says when %s', async (_what, probe, kind) => {
  fetch.mockImplementation(probe);
  await expect(loadOnTap(() => Promise.reject(new TypeError('no script')))).rejects.toThrow('no script');
  expect(networkBanner.value).toBe(kind);
});
