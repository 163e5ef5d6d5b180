// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { StoreData } from '../core/StoreData';
import type { AppInfoService } from '../platform/AppInfoService';
import type { DeviceVault } from '../platform/DeviceVault';
import { MemoryJsonStore } from '../platform/JsonStore';
import { TEST_PHONE } from '../testing/testPhone';
import type { ApiClient } from './ApiClient';
import { ApiError } from './ApiError';
import type { BackendEvents } from './BackendEvents';
import { KeepAlive } from './KeepAlive';
import { missingAnswer } from './missingAnswer';
import { dismissNetworkBanner, networkBanner, showNetworkBanner } from './networkBanner';

const postJson = vi.fn<ApiClient['postJson']>();
const pingRefused = vi.fn(async () => {});

/**
 * Without a number the store holds no customer, which is how the tests below get a keep-alive for
 * nobody.
 */
async function makeKeepAlive(msisdn?: string): Promise<KeepAlive> {
  const storeData = new StoreData(new MemoryJsonStore(), { isAvailable: false } as DeviceVault);
  await storeData.keepForCustomer({ msisdn });
  return new KeepAlive(
    { postJson } as unknown as ApiClient,
    storeData,
    { loadAppInfo: async () => TEST_PHONE } as AppInfoService,
    { pingRefused } as unknown as BackendEvents,
  );
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  // The banner is shared by the whole module, so one left by an earlier test would still be
  // showing.
  dismissNetworkBanner();
});

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

// Nothing but the text "200" is a yes: the number 200 and a missing status both log the customer
// out. The banner goes in all three cases, because an answer of whatever kind shows that the
// network works.
it.each<[string, unknown, number]>([
  ['the text 200', { status: '200' }, 0],
  ['the number 200', { status: 200 }, 1],
  ['no status', {}, 1],
])('a ping that is answered with %s', async (_, answer, logouts) => {
  postJson.mockResolvedValueOnce(answer);
  showNetworkBanner('other');
  await (await makeKeepAlive('71000001')).pingSession();

  const ping = { msisdn: '71000001', deviceId: TEST_PHONE.uuid };
  expect(postJson).toHaveBeenCalledWith('/ping', ping, { readsStatus: true });
  expect(pingRefused).toHaveBeenCalledTimes(logouts);
  expect(networkBanner.value).toBeNull();
});

// An `ApiError` with status 503 is not open, as that takes a status of 0 by default: the back end
// was reached, so the banner goes. With no answer at all, nothing is proved and the banner stays.
it.each([
  ['a no, which has come by the network too', new ApiError('', 503), null],
  ['nothing', missingAnswer(), 'other'],
])('a ping that gets %s', async (_case, error, shown) => {
  postJson.mockRejectedValueOnce(error);
  showNetworkBanner('other');
  await (await makeKeepAlive('71000001')).pingSession();
  expect(networkBanner.value).toBe(shown);
});

it('a ping hides no banner that asks for a restart', async () => {
  postJson.mockResolvedValueOnce({ status: '200' });
  // Unlike 'other', which an answered ping takes down, this one has to outlast even a yes.
  showNetworkBanner('restart');
  await (await makeKeepAlive('71000001')).pingSession();
  expect(networkBanner.value).toBe('restart');
});

it('signs nobody out for a ping that got no answer, and sends none for nobody', async () => {
  // A plain error and not an `ApiError`, so the ping must cope with failures of any class without
  // rejecting.
  postJson.mockRejectedValueOnce(new Error('offline'));
  await (await makeKeepAlive('71000001')).pingSession();
  await (await makeKeepAlive()).pingSession();

  // One call for two pings: the second keep-alive has no number to ping for.
  expect(postJson).toHaveBeenCalledOnce();
  expect(pingRefused).not.toHaveBeenCalled();
});

it('whoever has signed out meanwhile sees the banner go, too', async () => {
  // An SVG content type is what lets the check count as having got through; the 503 without one,
  // further down, does not.
  const picture = new Response('', { headers: { 'content-type': 'image/svg+xml' } });
  vi.stubGlobal('fetch', async () => picture);
  // Following goes on until the returned function is called, so each test that starts it also ends
  // it.
  const stop = (await makeKeepAlive()).followConnection();
  showNetworkBanner('other');
  await vi.advanceTimersByTimeAsync(5000);
  expect(networkBanner.value).toBeNull();
  // The banner went by the connection check alone, as there is nobody to ping for.
  expect(postJson).not.toHaveBeenCalled();
  stop();
});

it('pings a second after the internet is back', async () => {
  // `onLine` is a getter of the browser's, so the test replaces what reading it gives.
  const isOnline = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(true);
  const probe = vi.fn(async () => new Response('', { status: 503 }));
  vi.stubGlobal('fetch', probe);
  postJson.mockResolvedValue({ status: '200' });
  const stop = (await makeKeepAlive('71000001')).followConnection();
  // Sets the flag before the event, so that a listener which reads it finds the new state. It then
  // stops one millisecond short of a second, by which time the banner must be gone in either
  // direction.
  const change = async (online: boolean) => {
    showNetworkBanner('other');
    isOnline.mockReturnValue(online);
    window.dispatchEvent(new Event(online ? 'online' : 'offline'));
    await vi.advanceTimersByTimeAsync(999);
    expect(networkBanner.value).toBeNull();
  };
  await change(false);
  // Going off line is no reason to try the network.
  expect(probe).not.toHaveBeenCalled();
  await change(true);
  // Completes the second, 999 + 1 ms. There is still no ping, because the check was answered with
  // a 503.
  await vi.advanceTimersByTimeAsync(1);
  expect(postJson).not.toHaveBeenCalled();

  probe.mockResolvedValue(new Response('', { headers: { 'content-type': 'image/svg+xml' } }));
  // The phone has to go off line and come back for the check to start afresh with the new answer.
  await change(false);
  await change(true);
  expect(postJson).not.toHaveBeenCalled();
  // The ping is due at exactly 1000 ms: none after 999, one after this last millisecond.
  await vi.advanceTimersByTimeAsync(1);
  expect(postJson).toHaveBeenCalledOnce();
  stop();
});

it('a phone that is on line before anything gets through waits no longer for it each time', async () => {
  const isOnline = vi.spyOn(navigator, 'onLine', 'get');
  const picture = { headers: { 'content-type': 'image/svg+xml' } };
  const probe = vi.fn(async () => new Response('', picture));
  vi.stubGlobal('fetch', probe);
  const stop = (await makeKeepAlive('71000001')).followConnection();
  for (let time = 0; time < 4; time++) {
    isOnline.mockReturnValue(false);
    window.dispatchEvent(new Event('offline'));
    // The first check after coming back fails once; later ones get the picture again.
    probe.mockRejectedValueOnce(new TypeError('no way'));
    isOnline.mockReturnValue(true);
    window.dispatchEvent(new Event('online'));
    // Three seconds must hold the failed check, the next try and the ping. If the wait between
    // tries grew from round to round, a later ping would miss its three seconds and the count
    // would fall short of four.
    await vi.advanceTimersByTimeAsync(3000);
  }
  expect(postJson).toHaveBeenCalledTimes(4);
  stop();
});
