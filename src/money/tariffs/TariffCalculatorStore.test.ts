import { expect, it } from 'vitest';
import { fakeBackend } from '../../testing/fakeBackend';
import { signedInStore } from '../../testing/signedInStore';
import { TariffCalculatorStore } from './TariffCalculatorStore';
import { TariffService } from './TariffService';

const service = (name: unknown, weight: number, value: unknown) => ({
  name,
  fees: [{ from: 1, to: 20_000, value, weight }],
});
const TABLE = {
  COUT: {
    label: 'Retrait',
    weight: '2',
    services: {
      a: service('A', 3, 150),
      b: service('B', 1, '2%'),
      c: service('C', 2, 'INPUT +'),
      d: service({ fr: 'D' }, 4, 'Gratuit'),
      e: service('E', 5, null),
    },
  },
  TRANS: { label: 'Transfert', weight: '1', services: {} },
};

it('prices the amount as it is typed', async () => {
  const { api } = fakeBackend({ '/tarifs': TABLE });
  const storeData = await signedInStore();
  const store = new TariffCalculatorStore(new TariffService(api, storeData));
  await store.load();
  expect(store.tariffs.value.map((tariff) => tariff.label)).toEqual(['Transfert', 'Retrait']);
  const fees = (text: string) => {
    store.amountText.value = text;
    return store.results.value.map((range) => [range.service, range.feesValue]);
  };
  expect(fees('100')).toEqual([]);
  store.selectedCode.value = 'COUT';
  expect(fees('10 000')).toEqual([
    ['B', 200],
    ['C', undefined],
    ['A', 150],
    ['d', 'Gratuit'],
    ['E', undefined],
  ]);
  expect(fees('12,5')[0]).toEqual(['B', 0.25]);
  expect(['', '0.5', '1.2.3', '30 000'].flatMap(fees)).toEqual([]);
});
