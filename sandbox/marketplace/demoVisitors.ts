/*
 * Gives one demo visitor a history, so that addresses, orders and tickets have something to show.
 * Everything hangs on the visitor that the shop returns for her number, and the ids come from the
 * shop's own counter.
 */
import { MAIN_WALLET } from '../world/Ledger';
import type { Marketplace } from './Marketplace';
import { PRODUCTS, salePrice } from './products';

const NALEDI = '71000001';
const HALF_AN_HOUR = 30 * 60_000;

/** Naledi has ordered before: one order is on its way to her, and a ticket waits for its evening. */
export function fillShop(shop: Marketplace, now: number): void {
  const naledi = shop.visitor(NALEDI);
  const home = { address: 'Maison, 14 Acacia Avenue', latitude: -24.6465, longitude: 25.9186, tel: NALEDI };
  const office = { address: 'Bureau, Main Mall', latitude: -24.6571, longitude: 25.9119, tel: NALEDI };
  naledi.addresses = [home, office].map((place) => ({ id: shop.newId(), ...place }));
  naledi.numbers = [{ id: shop.newId(), msisdn: '71000003', type: '' }];

  // The first match in the order of PRODUCTS is taken, so the shelves decide which two these are.
  // Without a physical article or an event, filling the shop would fail.
  const [thing, event] = [
    PRODUCTS.find(({ category }) => category.department.type === 'PHYSICAL')!,
    PRODUCTS.find(({ article }) => article.event)!,
  ];
  // Half an hour is past the 20 minutes of preparation and short of 24 hours, so `statusOf` says
  // IN_DELIVERY.
  naledi.orders = [
    {
      ...home,
      id: shop.newId(),
      number: '240117',
      date: now - HALF_AN_HOUR,
      customer: NALEDI,
      contact: NALEDI,
      fee: 15,
      paidFrom: { msisdn: NALEDI, wallet: MAIN_WALLET },
      lines: [{ number: '240117-1', product: thing, quantity: 1, price: salePrice(thing) }],
    },
  ];
  const pass = event.article.event!.tickets[0]!;
  naledi.tickets = [{ id: shop.newId(), code: '48201957', event, pass, level: 0 }];
}
