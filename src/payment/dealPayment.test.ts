import type { VNode } from 'preact';
import { beforeEach, expect, test } from 'vitest';
import { moneyPayer } from '../testing/moneyPayer';
import { signedInStore } from '../testing/signedInStore';
import { type Deal, dealPayment } from './dealPayment';

const to = { told: 'Thabo', inLastLook: { name: 'Thabo' }, onReceipt: { label: 'À', value: 'Thabo' } };

const order = () => ({ path: '', body: {}, refusalKeys: '' });

beforeEach(() => signedInStore());

test.each<[Partial<Deal>, object]>([
  [{}, { amount: 0, total: 100 }],
  [{ fees: 0 }, { amount: 0, total: 100 }],
  [{ fees: 5 }, { amount: 100, fees: 5, total: 105 }],
  [{ fees: null }, { amount: 100, fees: null, total: undefined }],
  [
    { fees: 0, included: { label: 'Retrait', amount: 2 } },
    { amount: 100, total: 100 },
  ],
])('the last look tells no sum twice: %j', (sums, shown) => {
  const deal = { title: 'Envoyer', to, amount: 100, doneTitle: 'Envoyé', ...sums };
  const { summary } = dealPayment(deal, { from: null, order });
  expect((summary as VNode).props).toMatchObject(shown);
});

test.each([
  [moneyPayer, 'ZMX'],
  [{ ...moneyPayer, wallet: 'TELCO', canal: 'TELCO' as const }, undefined],
  [{ ...moneyPayer, wallet: null }, undefined],
])('a payment is counted, and its receipt says what has paid: %j', (payer, payedWith) => {
  const deal = { title: 'Payer', to, amount: 10, doneTitle: 'Payé', event: 'pay_shop' };
  const { events, failedEvent, done } = dealPayment(deal, { from: null, order }).order(payer);
  expect({ events, failedEvent, done }).toMatchObject({
    events: [
      ['pay_shop', { amount: 10 }],
      ['purchase', { value: 10, canal: payer.canal, event: 'pay_shop' }],
    ],
    failedEvent: ['failed_pay_shop'],
    done: { payedWith },
  });
});
