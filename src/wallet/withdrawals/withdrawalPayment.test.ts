import { expect, test } from 'vitest';
import { moneyPayer } from '../../testing/moneyPayer';
import { signedInStore } from '../../testing/signedInStore';
import { withdrawalPayment } from './withdrawalPayment';

test.each([
  ['121123', 121123],
  ['90071992547409931', '90071992547409931'],
  ['CO121123', 'CO121123'],
])('the back end finds the withdrawal %s again as %j', async (transactionId, sent) => {
  await signedInStore();
  const withdrawal = { transactionId, date: new Date(), initiator: '71900100', amount: 150 };
  expect(withdrawalPayment(withdrawal).order(moneyPayer).body.txnId).toBe(sent);
});
