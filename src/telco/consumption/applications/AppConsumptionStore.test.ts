import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { fakeBackend } from '../../../testing/fakeBackend';
import { AppConsumptionStore } from './AppConsumptionStore';
import { timeText } from './amountTexts';

vi.hoisted(() => {
  process.env.TZ = 'Africa/Gaborone';
});

const PATH = '/details/account-state';
const answer = {
  resultatSelunaFTPSession: { tableSelunaFTPSessions: [] },
  consosParApp: {
    consosTotal: 5,
    listConsosParApp: [
      { application: 'Facebook', consos: 2 },
      { application: 'TikTok', consos: 3 },
      { application: 'Yahoo' },
    ],
  },
  durationParApp: { durationTotal: 7, listDurationParApp: [] },
};

beforeEach(() => void vi.useFakeTimers({ now: new Date('2026-03-12T13:15:00') }));
afterEach(() => void vi.useRealTimers());

function open(given: unknown = answer) {
  const { api, calls } = fakeBackend({ [PATH]: given });
  return { calls, store: new AppConsumptionStore(api) };
}

test.each([
  [
    'the last week, to the minute',
    '05/03/2026',
    '12/03/2026',
    '2026-03-05T13:15:00.000',
    '2026-03-12T13:15:00.000',
  ],
  ['one whole day', '10/03/2026', '10/03/2026', '2026-03-10T00:00:00.000', '2026-03-10T23:59:59.999'],
  ['seven days apart', '01/03/2026', '08/03/2026', '2026-03-01T00:00:00.000', '2026-03-08T23:59:59.999'],
  ['eight days apart', '01/03/2026', '09/03/2026', 'SUIVI_CONSO_PAGE.TOO_MANY_DAYS', undefined],
  ['backwards', '09/03/2026', '08/03/2026', 'SUIVI_CONSO_PAGE.END_BEFORE_START', undefined],
])('%s: asks in local time, or says why not', async (_case, first, last, start, end) => {
  const { store, calls } = open();
  store.start.value = first;
  store.end.value = last;
  await store.search();
  const { startDate, endDate } = calls[0]?.query ?? {};
  expect([startDate ?? store.problem.value, endDate]).toEqual([start, end]);
});

test.each([
  ['the largest first, those without an amount left out', answer, 5],
  ['the newer total', { ...answer, totalDataConsumed: 9 }, 9],
  ['no sessions', { ...answer, resultatSelunaFTPSession: {} }, undefined],
  ['no list', { ...answer, durationParApp: {} }, undefined],
])('reads %s', async (_case, given, total) => {
  const { store } = open(given);
  await store.search();
  const data = store.use.value?.data;
  expect([data?.total, data?.shares.map(({ application }) => application).join()]).toEqual([
    total,
    total && 'TikTok,Facebook',
  ]);
});

test.each([
  [7325, '2 h 2 min 5 s'],
  [7200, '2 h'],
  [59.9, '59 s'],
])('%d seconds read "%s"', (seconds, expected) => {
  expect(timeText(seconds).replaceAll('\u00a0', ' ')).toBe(expected);
});
