import { expect, test } from 'vitest';
import { type PhysicalShop, priceOf, readPhysicalShop, sellerOf, shelfPriceOf } from './PhysicalShop';

test('a product needs an id, and each field of its kind', () => {
  expect(readPhysicalShop({ id: 12, promo: null })).toMatchObject({ id: 12, name: '', typeProduct: '' });
  const category = { id: 4, label: 'Téléphones' };
  expect(readPhysicalShop({ id: 12, category, partner: { companyName: 'Mabone' } })).toMatchObject({
    category: 'Téléphones',
    categoryId: 4,
    partner: 'Mabone',
  });
  // What is named in its place shows only where there is nothing.
  const blank = readPhysicalShop({ id: 12, lieu: '', livreur: 'null', partner: { companyName: 'Mabone' } })!;
  expect([blank.lieu, sellerOf(blank)]).toEqual([undefined, 'Mabone']);
  const unreadable = [
    { name: 'Radio' },
    { promo: 'true' },
    { price: '12' },
    { category: { id: 4.5 } },
    { partner: 'Mabone' },
  ];
  for (const fields of unreadable) {
    const id = 'name' in fields ? undefined : 12;
    expect(readPhysicalShop({ id, ...fields })).toBeUndefined();
  }
});

test.each<[Partial<PhysicalShop>, number | undefined]>([
  [{ price: 100, promoprice: 80, promo: true }, 80],
  [{ price: 100, promoprice: 80 }, 100],
  [{ price: 100, promo: true }, 100],
  [{ promoprice: 80 }, undefined],
])('%j costs %s', (product, price) => {
  expect(priceOf(product as PhysicalShop)).toBe(price);
});

test('only things are promised for nothing: events and services tell their prices on their own pages', () => {
  const prices = ['PHYSICAL', 'TICKET', 'SVA'].map((typeProduct) =>
    shelfPriceOf({ typeProduct, price: 0 } as PhysicalShop),
  );
  expect(prices).toEqual([0, undefined, undefined]);
});

test('the partner sells what nobody else does', () => {
  const sellers = [undefined, 'PARTNER', 'Corvane'].map((livreur) =>
    sellerOf({ livreur, partner: 'Mabone' } as PhysicalShop),
  );
  expect(sellers).toEqual(['Mabone', 'Mabone', 'Corvane']);
});
