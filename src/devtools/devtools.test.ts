import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ApiClient } from '../backend/ApiClient';
import { container } from '../core/Container';
import { findRoute } from '../core/navigation/findRoute';
import { offline, sessionServices } from '../testing/sessionServices';
import { showToast } from '../widgets/toasts/showToast';
import { DevModeTaps } from './DevModeTaps';
import { recordsAsJson } from './exportRecords';
import { INSPECTOR } from './inspectorAddress';
import { NetworkInspectorStore } from './NetworkInspectorStore';

vi.mock('../widgets/toasts/showToast');
vi.mock('../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));

const ASK = '/dev-tools/can-activate';
const NALEDI = '71000001';
let session: ReturnType<typeof sessionServices>;

beforeEach(async () => {
  vi.clearAllMocks();
  vi.useFakeTimers();
  session = sessionServices();
  session.answers[ASK] = { message: 'TRUE' };
  await session.storeData.keepForCustomer({ msisdn: NALEDI });
});

afterEach(async () => {
  // The tools are a customer's own.
  await session.storeData.clearSession();
  vi.useRealTimers();
});

async function tapTimes(taps: DevModeTaps, times: number): Promise<void> {
  for (let tap = 0; tap < times; tap++) await taps.tap();
}

const storedFlag = () => session.storeData.readForDevice('_devMode_');
const inspectorPage = () => findRoute(session.navigator.root, INSPECTOR);

it('takes seven quick taps and the back end’s yes', async () => {
  const onChange = vi.fn();
  const taps = new DevModeTaps(7, onChange);
  await tapTimes(taps, 6);
  vi.advanceTimersByTime(500);
  await tapTimes(taps, 6);
  expect(session.calls).toEqual([]);
  expect(showToast).toHaveBeenCalledWith('Click up to 7 to enabled DevTools', { place: 'bottom' });

  await tapTimes(taps, 3);
  expect(session.calls).toEqual([{ path: ASK, body: { msisdn: NALEDI } }]);
  expect(onChange).toHaveBeenCalledExactlyOnceWith(true);
  expect(await storedFlag()).toBe(true);
  expect(inspectorPage()).toBeDefined();

  container.get(NetworkInspectorStore).record(true);
  await taps.turnOff();
  expect(onChange).toHaveBeenLastCalledWith(false);
  expect(await storedFlag()).toBeNull();
  expect(inspectorPage()).toBeUndefined();
  expect(container.get(ApiClient).recorder).toBeUndefined();
});

it.each([
  [{ message: 'false' }, null],
  [null, null],
  [offline, true],
])('stays shut after %j; the flag is %j then', async (answer, flag) => {
  session.answers[ASK] = answer ?? undefined;
  await session.storeData.keepForDevice({ _devMode_: true });
  const onChange = vi.fn();
  // A stored flag opens nothing by itself: anybody can write one.
  await new DevModeTaps(7, onChange).start();
  expect(session.calls).toHaveLength(1);
  expect(onChange).not.toHaveBeenCalled();
  expect(await storedFlag()).toBe(flag);
  expect(inspectorPage()).toBeUndefined();
});

it('ends with the session of the customer who may have it', async () => {
  await session.storeData.keepForDevice({ _devMode_: true });
  await new DevModeTaps(7, vi.fn()).start();
  container.get(NetworkInspectorStore).record(true);
  const api = container.get(ApiClient);
  expect(api.recorder).toBeDefined();
  await session.storeData.clearSession();
  expect(api.recorder).toBeUndefined();
  expect(inspectorPage()).toBeUndefined();
});

it('counts only the calls that have ended', () => {
  vi.setSystemTime(new Date(2026, 0, 5, 9, 30));
  const store = new NetworkInspectorStore({ recorder: undefined });
  const take = (path: string) => store.recordRequest('POST', `https://api.example/${path}`);
  const [fast, slow] = [take('fast'), take('slow'), take('pending')];
  vi.advanceTimersByTime(100);
  fast?.({ state: 'SUCCESS', status: 200 });
  vi.advanceTimersByTime(1400);
  slow?.({ state: 'FAILED', status: 400, message: 'Non' });

  const [host] = recordsAsJson(store) as { stats: object; records: object[] }[];
  expect(host?.stats).toEqual({ total: 2, success: 1, failed: 1, avgResponseTime: 800, maxTime: '1s' });
  expect(host?.records[1]).toEqual({
    ref: 'POST 2',
    url: 'https://api.example/slow',
    message: 'Non',
    status: 'FAILED',
    statusCode: 400,
    startedAt: '09:30:00.000',
    endedAt: '09:30:01.500',
    duration: 1500,
  });
});
