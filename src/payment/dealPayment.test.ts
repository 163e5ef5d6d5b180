import type { VNode } from 'preact';
import { expect, test } from 'vitest';
import { signedInStore } from '../testing/signedInStore';
import { type Deal, dealPayment } from './dealPayment';

const to = { told: 'Thabo', inLastLook: { name: 'Thabo' }, onReceipt: { label: 'À', value: 'Thabo' } };

test.each<[Partial<Deal>, object]>([
  [{}, { amount: 0, total: 100 }],
  [{ fees: 0 }, { amount: 0, total: 100 }],
  [{ fees: 5 }, { amount: 100, fees: 5, total: 105 }],
  [{ fees: null }, { amount: 100, fees: null, total: undefined }],
  [
    { fees: 0, included: { label: 'Retrait', amount: 2 } },
    { amount: 100, total: 100 },
  ],
])('the last look tells no sum twice: %j', async (sums, shown) => {
  await signedInStore();
  const deal = { title: 'Envoyer', to, amount: 100, doneTitle: 'Envoyé', ...sums };
  const { summary } = dealPayment(deal, {
    from: null,
    order: () => ({ path: '', body: {}, refusalKeys: '' }),
  });
  expect((summary as VNode).props).toMatchObject(shown);
});
