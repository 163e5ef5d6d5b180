import { beforeEach, expect, it, vi } from 'vitest';
import { ApiError } from '../../backend/ApiError';
import { ClaimsService } from '../../money/history/ClaimsService';
import { pay } from '../../payment/pay';
import { withPin } from '../../session/pin/withPin';
import { fakeBackend } from '../../testing/fakeBackend';
import { lateAnswer } from '../../testing/lateAnswer';
import { setOperatorValues } from '../../testing/operatorValues';
import { explainRefusal, ReversalStore } from './ReversalStore';

vi.mock('../../payment/pay', () => ({ pay: vi.fn() }));
vi.mock('../../session/pin/withPin', () => ({ withPin: vi.fn() }));
vi.mock('../../widgets/format/formatMoney', () => ({ formatMoney: String }));

const ELIGIBLE = '/wallet-manager/claims/eligible-cancel-transactions';
const HISTORY = '/wallet-manager/claims/history';
const row = (transactionId: string, fromTo: string, fromToName?: string) => ({
  transactionId,
  fromTo,
  fromToName,
  amount: '75',
  service: 'P2P',
});

beforeEach(() => void vi.mocked(withPin).mockImplementation((_purpose, open) => open('2468')));

it('lists what can be taken back, and no longer what has been', async () => {
  const { api, answers, calls } = fakeBackend({
    [ELIGIBLE]: [row('MP1', '71000002', 'Thabo Moeti'), row('MP2', '71000003'), row('', '71000003')],
    [HISTORY]: [row('MP0', '71000002')],
  });
  const store = new ReversalStore(new ClaimsService(api), '71000001');
  const shown = () => store.shown.value?.map((item) => item.transactionId);
  await store.load();
  expect(calls[0]?.body).toEqual({ msisdn: '71000001', secret: '~2468', wallet: '12' });
  store.searchText.value = 'thabo';
  expect(shown()).toEqual(['MP1']);
  store.searchText.value = '1000003';
  expect(shown()).toEqual(['MP2']);

  const [item] = store.shown.value!;
  store.chosenId.value = 'MP2';
  expect(store.chosen.value).toBe(item);
  store.searchText.value = 'thabo';
  expect(store.chosen.value).toBeUndefined();
  store.searchText.value = '1000003';
  store.leaveOut(item!);
  expect([shown(), store.chosen.value]).toEqual([[], undefined]);

  const { answer, send } = lateAnswer();
  answers[ELIGIBLE] = () => answer;
  const late = store.load();
  await store.showSegment('HISTORY');
  expect(calls.at(-1)?.query).toEqual({ msisdn: '71000001', service: 'P2P', count: 30 });
  send([row('MP1', '71000002')]);
  await late;
  expect(shown()).toEqual(['MP0']);

  setOperatorValues({ P2P_REVERSAL_CONFIG: '{"size":"10"}' });
  await store.load();
  expect(calls.at(-1)?.query).toEqual({ msisdn: '71000001', service: 'ALL', count: 10 });
});

it('shows the newest first, however the back end lists them', async () => {
  const on = (day: string) => ({ ...row(day, '71000002'), date: `2026-02-${day}T09:00:00` });
  const { api } = fakeBackend({
    [ELIGIBLE]: [on('01'), on('03'), on('02')],
    [HISTORY]: [on('04'), on('05')],
  });
  const store = new ReversalStore(new ClaimsService(api), '71000001');
  const shown = () => store.shown.value?.map((item) => item.transactionId);
  await store.load();
  expect(shown()).toEqual(['03', '02', '01']);
  await store.showSegment('HISTORY');
  expect(shown()).toEqual(['05', '04']);
});

it('who gives up at the PIN pad after a lost connection still reads of that', async () => {
  const { api } = fakeBackend({ [ELIGIBLE]: new ApiError('Pas de réponse', 0) });
  const store = new ReversalStore(new ClaimsService(api), '71000001');
  await store.load();
  vi.mocked(withPin).mockResolvedValue(undefined);
  await store.load();
  expect(store.list.problem).toBe('Pas de réponse');
});

it('asks again what can be taken back when nobody knows whether something has been', async () => {
  const { api, answers } = fakeBackend({ [ELIGIBLE]: [row('MP1', '71000002')] });
  const store = new ReversalStore(new ClaimsService(api), '71000001');
  await store.load();
  store.chosenId.value = 'MP1';
  const { answer, send } = lateAnswer<object[]>();
  answers[ELIGIBLE] = () => answer;
  vi.mocked(pay).mockResolvedValue('unknown');
  // The button is free again, however long the list takes.
  await store.takeBack(store.chosen.value!);
  expect([store.shown.value, store.chosen.value]).toEqual([undefined, undefined]);
  send([]);
  await vi.waitFor(() => expect(store.shown.value).toEqual([]));
});

it('claims nothing about the transfers of somebody who doesn’t give the PIN', async () => {
  vi.mocked(withPin).mockResolvedValue(undefined);
  const store = new ReversalStore(new ClaimsService(fakeBackend({}).api), '71000001');
  await store.load();
  expect([store.shown.value, store.list.problem]).toEqual([
    undefined,
    'P2P_REVERSAL.ERROR_REVERSE_TRANSACTION',
  ]);
});

it.each([
  ['CODE:SPENT;MESSAGE:Déjà dépensé', 'Déjà dépensé'],
  ['NullPointerException', 'P2P_REVERSAL.ERROR_REVERSE_TRANSACTION'],
])('tells the customer of "%s" in words', (text, message) => {
  expect(explainRefusal(new ApiError(text, 400))).toBe(message);
});
