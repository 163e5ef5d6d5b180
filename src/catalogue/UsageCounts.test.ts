/*
 * Checks how UsageCounts keeps each customer's counts and posts them, and how topUsedServices
 * picks four services by such counts. A new UsageCounts over the same store stands for the next
 * run of the app. Posts wait for a pause of 20 seconds, so the tests move fake time on before they
 * look at what was sent.
 */
import { beforeEach, expect, it, onTestFinished, test, vi } from 'vitest';
import type { ApiClient } from '../backend/ApiClient';
import { StoreData } from '../core/StoreData';
import { DeviceVault } from '../platform/DeviceVault';
import { MemoryJsonStore } from '../platform/JsonStore';
import { fakeVault } from '../testing/fakeVault';
import { topUsedServices } from './loadFavoriteServices';
import type { Service } from './services/Service';
import { UsageCounts } from './UsageCounts';

const api = { getJson: vi.fn(), postJson: vi.fn() };
let storeData: StoreData;

beforeEach(async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  api.getJson.mockReset().mockResolvedValue({ services: {} });
  api.postJson.mockReset().mockResolvedValue({});
  storeData = new StoreData(new MemoryJsonStore(), new DeviceVault());
  await storeData.keepForCustomer({ msisdn: '71000001' });
});

const nextRun = () => new UsageCounts(storeData, api as unknown as ApiClient);
const sent = () => api.postJson.mock.calls.map(([, { services }]) => services);
const later = () => vi.advanceTimersByTimeAsync(20_000);

it('goes on counting from run to run, for each customer apart', async () => {
  api.getJson.mockResolvedValueOnce({ services: { A: 5 } });
  const usage = nextRun();
  // Both uses start at once, but the queue runs them in turn: the second finds the fetched counts
  // stored and adds to them.
  await Promise.all([usage.saveUsageCounts('A'), usage.saveUsageCounts('B')]);
  expect(sent()).toEqual([]);
  await later();
  const next = nextRun();
  await next.saveUsageCounts('A');
  next.sendNow();
  await later();
  // The fetched 5 and one use make 6, and B shares that post. The next run goes on from the stored
  // 6 to 7; sendNow stops the timer, so no third post follows.
  expect(sent()).toEqual([
    { A: 6, B: 1 },
    { A: 7, B: 1 },
  ]);

  await storeData.keepForCustomer({ msisdn: '71000002' });
  await usage.saveUsageCounts('A');
  await later();
  expect(sent().at(-1)).toEqual({ A: 1 });
  await storeData.keepForCustomer({ msisdn: '71000001' });
  expect(await usage.loadUsageCounts()).toEqual({ A: 7, B: 1 });
});

it('goes on from what another tab has counted', async () => {
  const device = new MemoryJsonStore();
  device.values.set('nerio', { logged: true, msisdn: '71000001' });
  const tabs = await Promise.all(
    ['A', 'B'].map(async (service) => {
      const own = new StoreData(device, fakeVault);
      await own.loadStoreData();
      return { service, usage: new UsageCounts(own, api as unknown as ApiClient) };
    }),
  );
  // Both tabs loaded their data before either counted, so B's tab has to take A's count from the
  // device first.
  for (const { service, usage } of tabs) await usage.saveUsageCounts(service);
  await later();
  expect(sent().at(-1)).toEqual({ A: 1, B: 1 });
});

it('never replaces the back end’s counts by the few that a new device has made without network', async () => {
  api.getJson.mockRejectedValueOnce(new Error('offline'));
  const usage = nextRun();
  await usage.saveUsageCounts('A');
  expect(sent()).toEqual([]);
  api.getJson.mockResolvedValueOnce({ services: { A: 40, B: 2 } });
  await usage.saveUsageCounts('A');
  await later();
  // One use offline, 40 fetched and one use now make 42. Until a fetch succeeds syncAt stays
  // missing, and nothing is scheduled.
  expect(sent()).toEqual([{ A: 42, B: 2 }]);
});

it('leaves no trace of a customer who has gone while the back end was asked', async () => {
  api.getJson.mockImplementationOnce(async () => {
    await storeData.changeLine('71000002');
    throw new Error('too late');
  });
  await nextRun().saveUsageCounts('A');
  // The item belongs to the number that was there before the request, so #keep writes nothing for
  // the new one.
  expect(Object.keys(storeData.data)).toEqual(['lang', 'msisdn']);

  const usage = nextRun();
  await usage.saveUsageCounts('B');
  // The end of the line drops the unsent counts; the timer still fires but finds nothing to post.
  await storeData.changeLine('71000003');
  await later();
  expect(sent()).toEqual([]);
});

// Counted services come first, then the defaults, then the others in list order: E counted and B
// as default give E, B, A, C. Defaults that match no service, such as "none", are skipped.
test.each([
  ['AB', { A: 3, B: 0 }, ['B'], 'ABCD'],
  ['counts beat defaults', { E: 2 }, ['B'], 'EBAC'],
  ['of two with one name the more used one is enough', { E: 2, e: 3 }, ['B'], 'eBAC'],
  ['nothing counted', {}, ['D', 'C', 'none'], 'DCAB'],
  ['what the page shows already is left out', { X: 9, E: 1 }, ['X', 'A'], 'AEBC'],
  ['a tab fills no gap', {}, ['C', 'hidden'], 'CABD'],
])('the four most used: %s', (_case, counts, defaults, expected) => {
  // All look the same, "e" has the name of "E", and "T" is a tab.
  const services = [...'TABCDEeX'].map(
    (id) => ({ id, translationKey: id.toUpperCase(), root: id === 'T' }) as Service,
  );
  const proposed = topUsedServices(counts, { services, defaults, shownElsewhere: 'X' });
  expect(proposed.map(({ id }) => id).join('')).toBe(expected);
});
