import { beforeEach, expect, it, vi } from 'vitest';
import { ApiError } from '../../backend/ApiError';
import { container } from '../../core/Container';
import { askPin } from '../../session/pin/askPin';
import { PinKeeper } from '../../session/pin/PinKeeper';
import { fakeBackend } from '../../testing/fakeBackend';
import { signedInStore } from '../../testing/signedInStore';
import { LastTransactionsStore } from './LastTransactionsStore';
import { TransactionHistory } from './TransactionHistory';
import { readTransactionItem } from './TransactionItem';
import { directionOf, signedAmount } from './transactionTexts';

vi.mock('../../session/pin/askPin', () => ({ askPin: vi.fn(async () => '2468') }));
vi.mock('../../widgets/contacts/contactNameForNumber', () => ({
  readContactNames: async () => (number: string) => (number === '72' ? 'Maman' : number),
}));

beforeEach(() => signedInStore());

const PATH = '/wallet-manager/last-n-transactions';
const row = (transactionId: string, date: string, more: object) => ({
  transactionId,
  date,
  service: 'P2P',
  ...more,
});

it('shows the newest first, and narrows what it has loaded', async () => {
  const { api, answers, calls } = fakeBackend({
    [PATH]: {
      services: ['P2P', 'CASHOUT'],
      transactions: [
        row('old', '2026-02-01T09:00:00', { fromTo: '71', fromToName: 'José Moeti' }),
        row('late', '2026-02-03T23:59:00', { fromTo: '72', fromToName: 'Lesedi Tau' }),
        row('early', '2026-02-03T00:01:00', { service: 'CASHOUT', fromTo: '7190' }),
      ],
    },
  });
  const store = new LastTransactionsStore(new TransactionHistory(api), '71000001');
  const shown = () => store.shown.value?.map((item) => item.transactionId);

  expect(await store.load()).toBe(true);
  expect(container.get(PinKeeper).pin).toBe('2468');
  expect(shown()).toEqual(['late', 'early', 'old']);
  store.searchText.value = 'jose';
  expect(shown()).toEqual(['old']);
  store.searchText.value = 'maman';
  expect(shown()).toEqual(['late']);
  store.searchText.value = '';
  store.selectedService.value = 'CASHOUT';
  expect(shown()).toEqual(['early']);
  expect(calls).toHaveLength(1);

  answers[PATH] = new ApiError('CODE:X;MESSAGE:Service fermé', 500);
  await store.load();
  expect(store.transactions.problem).toContain('Service fermé');
  container.get(PinKeeper).forget();
  vi.mocked(askPin).mockResolvedValue(null);
  // What was there stays.
  expect(await store.load()).toBe(true);
  expect(shown()).toEqual(['early']);
  store.transactions.forget();
  expect(await store.load()).toBe(false);
});

it('shows what has come meanwhile, and asks for no PIN by that', async () => {
  const listed = (...ids: string[]) => ({
    transactions: ids.map((id) => row(id, '2026-02-03T09:00:00', {})),
  });
  const { api, answers, calls } = fakeBackend({ [PATH]: listed('old') });
  const store = new LastTransactionsStore(new TransactionHistory(api), '71000001');
  vi.mocked(askPin).mockResolvedValueOnce('2468');
  await store.load();
  answers[PATH] = listed('new', 'old');
  await store.renew();
  answers[PATH] = listed();
  await store.renew();
  expect(store.shown.value).toHaveLength(2);
  container.get(PinKeeper).forget();
  await store.renew();
  expect(calls).toHaveLength(3);
});

it.each([
  [{ service: 'P2P', transactionType: 'CR' }, 'in'],
  [{ service: 'P2P' }, 'out'],
  [{ service: 'CASHOUT', transactionType: 'X' }, 'out'],
  [{ service: 'CASHOUT', transactionType: 'CR' }, 'out'],
  [{ service: 'MERCHPAY', transactionType: 'CR' }, 'in'],
  [{ service: 'CASHIN', transactionType: 'CR' }, 'in'],
  [{ service: 'BILLPAY', transactionType: 'DB' }, 'out'],
  [{ service: 'BILLPAY', transactionType: 'DR' }, undefined],
  [{ service: 'INTERWALLET', transactionType: 'DB' }, undefined],
])('tells money that went from money that came or stayed: %j', (entry, direction) => {
  const item = readTransactionItem({ ...entry, amount: 'gratuit' })!;
  expect(directionOf(item)).toBe(direction);
  expect(signedAmount(item)).toBe(direction === 'out' ? '-\u00a0gratuit' : 'gratuit');
});
