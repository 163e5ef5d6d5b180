import { expect, test } from 'vitest';
import { ApiClient } from '../../backend/ApiClient';
import { container } from '../../core/Container';
import { fakeBackend } from '../../testing/fakeBackend';
import { signedInStore } from '../../testing/signedInStore';
import { isPaidOut } from './isPaidOut';

const date = new Date('2026-03-01T10:00:30Z');
const withdrawal = { transactionId: '7', date, initiator: '71900100', amount: 150 };
const paid = {
  transactionId: 'T1',
  service: 'CASHOUT',
  transactionAmount: '150.00',
  date: '2026-03-01T10:00:00Z',
};

test.each([
  ['is in the history, and no longer waits', [], [paid], true],
  ['has been cancelled by the agent', [], [], false],
  ['was another one, before', [], [{ ...paid, date: '2026-03-01T09:00:00Z' }], false],
  ['still waits', [{ transactionId: '7' }], [paid], false],
])('a withdrawal that %s', async (_case, waiting, transactions, isPaid) => {
  const { api, calls } = fakeBackend({
    '/wallet-manager/pending-transactions': waiting,
    '/wallet-manager/last-n-transactions': { transactions },
  });
  await signedInStore();
  container.bind(ApiClient, () => api);
  expect(await isPaidOut(withdrawal, '2468')).toBe(isPaid);
  // A PIN that turns out to be wrong costs a try.
  expect(calls).toHaveLength(waiting.length ? 1 : 2);
});
