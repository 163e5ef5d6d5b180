import { expect, it, vi } from 'vitest';
import { ApiError } from '../../backend/ApiError';
import { fakeBackend, lateAnswer } from '../../testing/fakeBackend';
import { ClaimsService } from '../accounts/history/ClaimsService';
import { explainRefusal, ReversalStore } from './ReversalStore';

vi.mock('../../backend/scrambler', () => ({ scrambleForSession: (pin: string) => `~${pin}` }));

const ELIGIBLE = '/wallet-manager/claims/eligible-cancel-transactions';
const HISTORY = '/wallet-manager/claims/history';
const CANCEL = '/wallet-manager/claims/cancel-transaction';
const row = (transactionId: string, fromTo: string) => ({
  transactionId,
  fromTo,
  amount: '75',
  service: 'P2P',
});

it('lists what can be taken back, and no longer what has been', async () => {
  const { api, answers, calls } = fakeBackend({
    [ELIGIBLE]: [row('MP1', '71000002'), row('MP2', '71000003')],
    [HISTORY]: [row('MP0', '71000002')],
    [CANCEL]: new ApiError('CODE:SPENT;MESSAGE:Déjà dépensé', 400),
  });
  const store = new ReversalStore(new ClaimsService(api), '71000001', '2468');
  const shown = () => store.shown.value?.map((item) => item.transactionId);
  await store.load();
  expect(calls[0]?.body).toEqual({ msisdn: '71000001', secret: '~2468', wallet: '12' });
  store.searchText.value = '1000003';
  expect(shown()).toEqual(['MP2']);

  store.chosenId.value = 'MP2';
  const [item] = store.shown.value!;
  expect((await store.cancelTransaction(item!, '~')).outcome).toBe('refused');
  expect(store.chosen.value).toBe(item);
  answers[CANCEL] = '<h1>Wi-Fi</h1>';
  expect((await store.cancelTransaction(item!, '~')).outcome).toBe('unknown');
  expect(store.chosen.value).toBe(item);
  answers[CANCEL] = {};
  await store.cancelTransaction(item!, '~');
  expect(calls.at(-1)?.body).toMatchObject({
    transactionId: 'MP2',
    transactionAmount: '75',
    sender: '71000001',
    secret: '~',
  });
  expect([shown(), store.chosen.value]).toEqual([[], undefined]);

  const { answer, send } = lateAnswer();
  answers[ELIGIBLE] = () => answer;
  const late = store.load();
  await store.showSegment('HISTORY');
  expect(calls.at(-1)?.query).toEqual({ msisdn: '71000001', service: 'P2P', count: 30 });
  send([row('MP1', '71000002')]);
  await late;
  expect(shown()).toEqual(['MP0']);
});

it.each([
  ['CODE:SPENT;MESSAGE:Déjà dépensé', 'Déjà dépensé'],
  ['NullPointerException', 'P2P_REVERSAL.ERROR_REVERSE_TRANSACTION'],
])('tells the customer of "%s" in words', (text, message) => {
  expect(explainRefusal(new ApiError(text, 400))).toBe(message);
});
