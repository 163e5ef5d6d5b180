/*
 * Runs the tracker on real push, analytics, settings and store objects, with just the clock, the
 * network and the back end's client faked. What the two services post goes through a stubbed
 * `fetch`, which records it in `sent` and then answers by `status`. A test signs a customer in,
 * tracks something, lets fake time pass until the bundles go, and compares what arrived and under
 * whose id. All of that state is made anew before each test.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { container } from '../core/Container';
import { SettingsStore } from '../core/SettingsStore';
import { StoreData } from '../core/StoreData';
import { Analytics } from '../platform/Analytics';
import type { DeviceVault } from '../platform/DeviceVault';
import { MemoryJsonStore } from '../platform/JsonStore';
import { PushHost } from '../platform/PushHost';
import { PushService } from '../platform/PushService';
import type { ApiClient } from './ApiClient';
import { EventTracker } from './EventTracker';
import { PushEnvironment, trackEvent, trackScreen } from './tracking';

/**
 * One posted bundle as the stubbed network saw it: `to` is the first word of the host, `user`
 * comes from a header, and the rest is the parsed body.
 */
interface Sent {
  id: string;
  to: string;
  user: string;
  profile?: object;
  events: { name: string; params: object }[];
}

let storeData: StoreData;
let tracker: EventTracker;
/** What has reached the two services. */
let sent: Sent[];
/**
 * What the network answers. With 0 the fetch rejects, as it does when there is no connection.
 */
let status: number;
const api = { getJson: vi.fn(), postJson: vi.fn(async () => null) };

beforeEach(() => {
  // Fake time comes before the services are built, so that the timers they set run on the fake
  // clock.
  vi.useFakeTimers();
  vi.clearAllMocks();
  sent = [];
  status = 200;
  vi.stubGlobal('fetch', async (address: string, { headers, body }: { headers: object; body: string }) => {
    const user = (headers as Record<string, string>)['push-user'];
    sent.push({ to: address.replace(/https:..(\w+).*/, '$1'), user, ...JSON.parse(body) });
    if (!status) throw new TypeError('Failed to fetch');
    return { status };
  });
  storeData = new StoreData(new MemoryJsonStore(), { isAvailable: false } as DeviceVault);
  // Reads the number at the time of the call: after a change to 71000003 the answer is
  // id-71000003.
  api.getJson.mockImplementation(async () => ({ message: `id-${storeData.ownNumber}` }));
  // Opening the push host asks the tracker for the id. The tracker is made further down, which
  // works because this body runs later.
  const openHost = async () => {
    const user = await tracker.userUniqueId();
    return new PushHost('https://push.example', { user, key: 'k', language: 'fr' });
  };
  const settings = new SettingsStore(storeData, 'fr');
  const analytics = new Analytics('https://analytics.example');
  tracker = new EventTracker(
    ...([storeData, settings, api as unknown as ApiClient, new PushService(openHost), analytics] as const),
  );
  container.bind(EventTracker, () => tracker);
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/**
 * The number has to be kept first: without one, the tracker returns before it starts anybody.
 */
async function signIn(msisdn: string): Promise<void> {
  await storeData.keepForCustomer({ msisdn, logged: true });
  await tracker.startCustomer();
}
/** What each service has been told, and about whom, once the next bundles have gone. */
async function told(): Promise<Record<string, unknown>> {
  await vi.advanceTimersByTimeAsync(20_000);
  // Keyed by service and user, so a second bundle for the same pair would replace the first. Tests
  // that care about repeats read `sent` itself.
  return Object.fromEntries(sent.map(({ to, user, events }) => [`${to} ${user}`, events]));
}
const date = expect.stringMatching(/^\d\d-\d\d-\d{4} \d\d:\d\d:\d\d$/);

it('sends what is given: a 0 and a no, but neither nothing, nor its names, nor a secret', async () => {
  await signIn('71000001');
  // The push service gets names in lower case and plain values alone, so `Amount` becomes `amount`
  // and `list` stays out. Analytics keeps both, and also the word "undefined", which push leaves
  // out.
  const params = { Amount: 0, ok: false, none: null, empty: '', word: 'undefined', list: [1] };
  trackEvent('transfer', { ...params, newPin: '1234', access_token: 'x' });
  trackEvent('only push', {}, PushEnvironment.BATCH);
  // Tracking sends nothing at once; events wait for their bundle.
  expect(sent).toEqual([]);
  expect(await told()).toEqual({
    'push id-71000001': [
      { name: 'transfer', params: { amount: 0, ok: false, date } },
      { name: 'only push', params: { date } },
    ],
    'analytics id-71000001': [
      { name: 'transfer', params: { Amount: 0, ok: false, word: 'undefined', list: [1], date } },
    ],
  });
});

it("sends a server-drawn page's event to the services that it names", async () => {
  await signIn('71000001');
  // The secrets sit at two depths, one of them inside a list, and must be gone from both.
  const form = { meters: [{ number: '12', pincode: '1234' }], apiKey: 'x' };
  tracker.logEvent(['GA'], 'Buy Data Now', { ga: { plan: 'L', form } });
  // `batch_event` takes precedence over the name: "Bought It" arrives as bought_it, not as buy.
  tracker.logEvent(['BATCH'], 'Buy', { batch_event: 'Bought It', batch: { plan: 'M' } });
  tracker.logEvent(['SYSTEM'], 'buy data', { service: 'DATA', amount: 5, data: { plan: 'L', form } });
  // SYS leads to the log as SYSTEM does, but without a `service` nothing is posted, which is why
  // one call is expected below.
  tracker.logEvent(['SYS'], 'nobody', {});

  expect(await told()).toEqual({
    'push id-71000001': [{ name: 'bought_it', params: { plan: 'M', date } }],
    'analytics id-71000001': [
      { name: 'buy_data_now', params: { plan: 'L', form: { meters: [{ number: '12' }] }, date } },
    ],
  });
  expect(api.postJson.mock.calls).toEqual([
    [
      '/external/save-log',
      {
        key: 'BUY_DATA',
        payload: { plan: 'L', form: { meters: [{ number: '12' }] } },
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

it('waits for a network, and tells nothing in the name of the next customer', async () => {
  // Nobody is signed in yet, so this view must go out under no id, even though a customer follows
  // at once.
  trackScreen('welcome', 'WelcomePage');
  await signIn('71000001');
  trackEvent('a');
  // From here on nothing gets through, so the events of several customers pile up and each must
  // keep its own id.
  status = 0;
  await told();
  trackEvent('b');
  await storeData.clearSession();
  trackEvent('between');
  await signIn('71000002');
  trackEvent('c');
  // Nobody has told yet how the push service knows this one: what is for it is lost.
  await storeData.changeLine('71000003');
  await tracker.startCustomer();
  trackEvent('d');
  status = 200;
  // Forgets the failed attempts, so that what follows counts arrivals alone.
  sent = [];
  await vi.advanceTimersByTimeAsync(600_000);

  // One text for each bundle, such as "push id-71000001 a". An event sent twice or under a wrong
  // id would change the list.
  const names = sent.map(({ to, user, events }) => `${to} ${user} ${events.map(({ name }) => name)}`);
  expect(names.sort()).toEqual([
    'analytics id-71000001 a',
    'analytics id-71000001 b',
    'analytics id-71000002 c',
    'analytics id-71000003 d',
    'analytics null between',
    'analytics null screen_view',
    'push id-71000001 a',
    'push id-71000001 b',
    'push id-71000003 d',
  ]);
});

it('tells who the customer is, and again when that changes; what is refused is not sent for ever', async () => {
  await storeData.keepForCustomer({ msisdn: '71000001', logged: true, settings: { language: 'en' } });
  status = 400;
  // The empty `offerName` is dropped before it reaches the profile, so it is not expected below.
  await tracker.resumeCustomer({ firstName: 'Naledi', offerName: '' });
  // A whole hour passes and still one bundle is expected: a 400 is final, unlike a lost
  // connection.
  await vi.advanceTimersByTimeAsync(3_600_000);
  const profile = { language: 'en', firstName: 'Naledi', identifier: 'id-71000001' };
  expect(sent).toEqual([{ id: expect.any(String), to: 'push', user: 'id-71000001', profile, events: [] }]);
  tracker.setPushUserData({ zmyGrade: 'GOLD' });
  await vi.advanceTimersByTimeAsync(20_000);
  // The refused profile is not forgotten: the next change sends its fields again along with the
  // new one.
  expect(sent[1]).toMatchObject({ profile: { ...profile, zmyGrade: 'GOLD' } });
});
