import { describe, expect, it } from 'vitest';
import { fakeBackend } from '../../testing/fakeBackend';
import { TransactionHistory } from './TransactionHistory';
import { readTransactionItem } from './TransactionItem';

describe('a transaction', () => {
  it('is read by whichever names the list uses', () => {
    const before = Date.now();
    const item = readTransactionItem({ txnId: 'A1', txnAmt: 250, receiver: 71000002 })!;
    expect(item).toMatchObject({
      transactionId: 'A1',
      transactionAmount: '250',
      fromTo: '71000002',
      status: undefined,
    });
    expect(item.date.getTime()).toBeGreaterThanOrEqual(before);
    expect(readTransactionItem({ amount: '10', transactionAmount: '20' })?.transactionAmount).toBe('20');
    expect(readTransactionItem({})?.transactionAmount).toBe('');
  });

  it.each([
    [{ date: '12-03-2024 14:05' }, new Date(2024, 2, 12, 14, 5)],
    [{ date: '2024-03-12T14:05:00' }, new Date(2024, 2, 12, 14, 5)],
    [{ date: '2024-03-12' }, new Date(2024, 2, 12)],
    [{ correctionDate: '2024-03-12T14:05:00Z' }, new Date(Date.UTC(2024, 2, 12, 14, 5))],
  ])('of %j is of %s', (entry, date) => {
    expect(readTransactionItem(entry)?.date).toEqual(date);
  });

  it('without a readable date is left out, unless nothing else came; no record is an empty history', async () => {
    const path = '/wallet-manager/last-n-transactions';
    const { api, answers } = fakeBackend({
      [path]: { transactions: [{ date: 'yesterday' }], services: ['P2P'] },
    });
    const history = new TransactionHistory(api);
    const load = () => history.fetchLastTransactions('71000001', '~');
    await expect(load()).rejects.toThrow(TypeError);
    answers[path] = { transactions: [{ date: 'yesterday' }, { txnId: 'A1' }] };
    expect((await load()).transactions.map(({ transactionId }) => transactionId)).toEqual(['A1']);
    for (const answer of [{}, [], 'Aucune transaction']) {
      answers[path] = answer;
      expect(await load()).toEqual({ transactions: [], services: [] });
    }
    answers[path] = { message: 'Service indisponible' };
    await expect(load()).rejects.toThrow(TypeError);
  });
});
