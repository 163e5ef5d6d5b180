import { beforeEach, expect, it, vi } from 'vitest';
import { container } from '../core/Container';
import { SettingsStore } from '../core/SettingsStore';
import { StoreData } from '../core/StoreData';
import { Analytics } from '../platform/Analytics';
import type { DeviceVault } from '../platform/DeviceVault';
import { MemoryJsonStore } from '../platform/JsonStore';
import { PushService } from '../platform/PushService';
import type { ApiClient } from './ApiClient';
import { EventTracker } from './EventTracker';
import { PushEnvironment, trackEvent } from './tracking';

let storeData: StoreData;
let push: PushService;
let analytics: Analytics;
let tracker: EventTracker;
const api = { getJson: vi.fn(), postJson: vi.fn(async () => null) };

beforeEach(() => {
  storeData = new StoreData(new MemoryJsonStore(), { isAvailable: false } as DeviceVault);
  push = new PushService();
  analytics = new Analytics();
  const settings = new SettingsStore(storeData, 'fr');
  tracker = new EventTracker(storeData, settings, api as unknown as ApiClient, push, analytics);
  container.bind(EventTracker, () => tracker);
  vi.clearAllMocks();
});

const date = expect.stringMatching(/^\d\d-\d\d-\d{4} \d\d:\d\d:\d\d$/);

it('sends what is given: a 0 and a no, but neither nothing nor its names', () => {
  const params = { Amount: 0, ok: false, none: null, empty: '', word: 'undefined', list: [1] };
  trackEvent('transfer', params);
  trackEvent('only push', {}, PushEnvironment.BATCH);

  expect(push.log.events).toEqual([
    { name: 'transfer', params: { amount: 0, ok: false, date } },
    { name: 'only push', params: { date } },
  ]);
  expect(analytics.log.events).toEqual([
    { name: 'transfer', params: { Amount: 0, ok: false, word: 'undefined', list: [1], date } },
  ]);
});

it("sends a server-drawn page's event to the services that it names", () => {
  tracker.logEvent(['GA'], 'Buy Data Now', { ga: { plan: 'L' } });
  tracker.logEvent(['BATCH'], 'Buy', { batch_event: 'Bought It', batch: { plan: 'M' } });
  tracker.logEvent(['SYSTEM'], 'buy data', { service: 'DATA', amount: 5, data: { plan: 'L' } });
  tracker.logEvent(['SYS'], 'nobody', {});

  expect(analytics.log.events).toEqual([{ name: 'buy_data_now', params: { plan: 'L', date } }]);
  expect(push.log.events).toEqual([{ name: 'bought_it', params: { plan: 'M', date } }]);
  expect(api.postJson.mock.calls).toEqual([
    [
      '/external/save-log',
      {
        key: 'BUY_DATA',
        payload: { plan: 'L' },
        metadata: {},
        amount: '5',
        fee: null,
        txnId: undefined,
        status: undefined,
        extra: undefined,
        service: 'DATA',
      },
    ],
  ]);
});

it('keeps the push profile in step with the customer and the language', async () => {
  await tracker.setupBatch();
  expect(api.getJson).not.toHaveBeenCalled();

  await storeData.keepForCustomer({ msisdn: '71000001', settings: { language: 'en' } });
  api.getJson.mockRejectedValueOnce(new Error('offline'));
  await tracker.setupBatch({ firstName: 'Naledi', offerName: '' });
  expect(push.profile).toEqual({ language: 'en', firstName: 'Naledi' });

  api.getJson.mockResolvedValueOnce({ message: 'id-1' });
  await tracker.initBatch();
  expect(push.profile.identifier).toBe('id-1');
  expect(analytics.userId).toBe('id-1');
  expect(storeData.data.userUniqueId).toBe('id-1');

  tracker.setTrackingUserId(null);
  expect(push.profile).toEqual({ language: 'en', identifier: null });
});
