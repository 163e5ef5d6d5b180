import { expect, test } from 'vitest';
import { ApiClient } from '../../backend/ApiClient';
import { container } from '../../core/Container';
import { fakeBackend } from '../../testing/fakeBackend';
import { signedInStore } from '../../testing/signedInStore';
import { hasMoved } from './hasMoved';

const movement = { direction: 'in', amounts: [100, 95], since: Date.parse('2026-03-01T10:00:30Z') } as const;
const item = { service: 'B2W', transactionType: 'CR', transactionAmount: '95', date: '2026-03-01T10:00:00Z' };

test.each([
  ['came within the same minute, less its fee', item, true],
  ['came a moment before, by a history that knows seconds', { ...item, date: '2026-03-01T10:00:12Z' }, false],
  ['came before', { ...item, date: '2026-03-01T09:59:59Z' }, false],
  ['went', { ...item, transactionType: 'DB' }, false],
  ['was another sum', { ...item, transactionAmount: '96' }, false],
])('money that %s', async (_case, told, isIt) => {
  const { api } = fakeBackend({ '/wallet-manager/last-n-transactions': { transactions: [told] } });
  await signedInStore();
  container.bind(ApiClient, () => api);
  expect(await hasMoved(movement, '2468')).toBe(isIt);
});
