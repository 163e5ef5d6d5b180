/*
 * Checks how the operator's table is fetched, kept, waited for and applied to lists of services.
 * The back end and the wait card are mocked, while the store is a real one in memory, so what one
 * `ServiceStates` keeps can be read by another over the same store. A test first sets the next
 * answer, mostly with `send`, and then loads; nothing is fetched before that.
 */
import { beforeEach, expect, it, test, vi } from 'vitest';
import { fetchRemoteConfig } from '../../backend/fetchRemoteConfig';
import { StoreData } from '../../core/StoreData';
import { DeviceVault } from '../../platform/DeviceVault';
import { MemoryJsonStore } from '../../platform/JsonStore';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';
import type { Service } from '../services/Service';
import { matchesAnyVersion } from './matchesVersion';
import { ServiceStates } from './ServiceStates';

vi.mock('../../backend/fetchRemoteConfig', () => ({ fetchRemoteConfig: vi.fn() }));
// Runs the work at once and hands back its result, because `askAnew` decides by that result
// whether the table came late.
vi.mock('../../widgets/wait/showPleaseWait', () => ({
  whileWaiting: vi.fn((work: () => unknown) => work()),
}));

/**
 * The cast is enough here, as ordering and filtering read nothing but `id` and `weight`.
 */
const service = (id: string, weight = 0) => ({ id, weight }) as Service;
const ids = (services: readonly Service[]) => services.map(({ id }) => id).join('');

let storeData: StoreData;
let states: ServiceStates;

beforeEach(() => {
  storeData = new StoreData(new MemoryJsonStore(), new DeviceVault());
  states = new ServiceStates(storeData);
});

function send(table: unknown): void {
  // A string goes out unchanged, so that broken JSON can be sent; null stays null, which the
  // loader reads as an empty table.
  const value = typeof table === 'object' && table ? JSON.stringify(table) : (table as string | null);
  vi.mocked(fetchRemoteConfig).mockResolvedValue({ key: 'APP_SERVICES_CONFIG_2', value, status: null });
}

// A pattern without a build number covers all builds of its version, as "*" does, but a build
// without a version matches nothing.
test.each([
  ['3.1.0-245', true],
  ['3.1.0-*', true],
  ['3.1.0-', true],
  ['3.1.0', true],
  ['*', true],
  ['2.0.0-1;3.1.0-*', true],
  ['3.1.1-245', false],
  ['3.1.0-244', false],
  ['-245', false],
  ['', false],
])('the versions "%s" include 3.1.0-245: %s', (patterns, isIncluded) => {
  expect(matchesAnyVersion('3.1.0-245', patterns)).toBe(isIncluded);
});

it('knows the last visit’s table, until a readable newer one has come', async () => {
  // The weight "7" is text and still counts as 7, whereas "x" falls back to 1 and an alert that is
  // no text becomes empty.
  send({ A: { state: 'closed', alert: 'Ce soir', weight: '7' }, B: { alert: {}, weight: 'x' } });
  await states.loadServicesState();
  const nextVisit = new ServiceStates(storeData);
  storeData.liveState.clear();
  for (const answer of ['{broken', '[]']) {
    send(answer);
    await nextVisit.loadServicesState();
  }
  // With no entry at all the loader returns before parsing; the two answers above fail later, at
  // parsing or because a list is no table.
  vi.mocked(fetchRemoteConfig).mockResolvedValue(undefined);
  await nextVisit.loadServicesState();
  expect(nextVisit.serviceState('A')).toMatchObject({ state: 'closed', alert: 'Ce soir', weight: 7 });
  expect(nextVisit.serviceState('B')).toMatchObject({ state: '', alert: '', weight: 1 });

  // The operator has deleted the table: what it had closed is open again.
  send(null);
  // An empty table is still a table, so it replaces the kept one, unlike the failed answers
  // before.
  await nextVisit.loadServicesState();
  expect(nextVisit.serviceState('A')).toMatchObject({ state: '', alert: '' });
});

it('keeps one tap waiting for a table that doesn’t come, not for long and beneath a wait card', async () => {
  vi.useFakeTimers();
  // This promise never settles, so only the time limit can end the wait.
  vi.mocked(fetchRemoteConfig).mockReturnValue(new Promise(() => {}));
  const first = states.loadForTap();
  await vi.advanceTimersByTimeAsync(3000);
  await first;
  expect(states.serviceState('A').state).toBe('');
  // No timer is advanced for this second tap: it would hang if it waited again for the load that
  // is still on its way.
  await states.loadForTap();
  expect(whileWaiting).toHaveBeenCalledOnce();
  vi.useRealTimers();
});

it('puts lighter services first and hides each from the profile that it names', async () => {
  send({ A: { weight: 3 }, B: { weight: 1 }, C: { profil: 'CHANNEL', weight: 0 }, D: { profil: null } });
  const all = [service('A'), service('B', 9), service('C'), service('D'), service('E', 2)];
  expect(ids(states.filterServicesByProfile(all))).toBe('ABCDE');
  await states.loadServicesState();
  // The weights are C 0, B 1, D 1, E 2 and A 3. The table's 1 for B beats its own 9, D has an
  // entry without a weight and gets 1, and E has no entry and keeps its own 2. B stays before D
  // because the sort is stable.
  expect(ids(states.inOrder(all))).toBe('CBDEA');
  // C is still shown, since no profile of the customer is known yet.
  expect(ids(states.filterServicesByProfile(all))).toBe('ABCDE');
  await storeData.keepForCustomer({ ZMY_PROFIL: 'CHANNEL' });
  expect(ids(states.filterServicesByProfile(all))).toBe('ABDE');
});
