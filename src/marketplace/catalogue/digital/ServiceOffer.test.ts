import { expect, test, vi } from 'vitest';
import type { PhysicalShop } from '../products/PhysicalShop';
import { readServiceOffer } from './ServiceOffer';
import { servicePayment } from './servicePayment';

vi.mock('../../../widgets/format/formatMoney', () => ({ formatMoney: String }));

const offer = (paymentMethodAllowed: string, ...offerPassSva: object[]) =>
  readServiceOffer({ offerSva: { id: 5, name: 'Marimba', paymentMethodAllowed }, offerPassSva });

test('what is paid is the offer’s price where there is one, and the request says so', () => {
  const { passes } = offer(
    'TELCO',
    { id: 1, amount: '35', promo: true, promoPrice: '29.00', frequency: 'monthly', extra: 'to:a\\:b\\;c' },
    { id: 2, amount: '35', promo: true, promoPrice: '', frequency: 'ONETIME' },
    { id: 3, amount: 'bientôt' },
    { id: 4, amount: null, frequency: 'FREE' },
  );
  expect(passes.map(({ price, frequency }) => [price, frequency])).toEqual([
    [29, 'MONTHLY'],
    [35, 'ONETIME'],
    [0, 'FREE'],
  ]);
  const bodies = passes.slice(0, 2).map((pass) => {
    const order = {
      product: {} as PhysicalShop,
      offer: offer('TELCO'),
      pass,
      msisdn: '71000001',
      clientId: null,
    };
    return servicePayment(order).order({ msisdn: '71000001', wallet: 'TELCO', canal: 'TELCO', pin: null })
      .body;
  });
  expect(bodies).toEqual([
    {
      msisdn: '71000001',
      offerId: 5,
      idproduct: 1,
      clientId: null,
      codeZmy: null,
      extra: 'to:a\\:b\\;c;amount:29.00',
    },
    { msisdn: '71000001', offerId: 5, idproduct: 2, clientId: null, codeZmy: null, extra: 'amount:35' },
  ]);
});

test.each([
  ['TELCO', 'TELCO'],
  ['TELCO|', 'TELCO'],
  ['TELCO|ZMY', 'ALL'],
  ['', 'ALL'],
])('"%s" lets %s pay', (methods, allowWallets) => {
  expect(offer(methods).allowWallets).toBe(allowWallets);
});
