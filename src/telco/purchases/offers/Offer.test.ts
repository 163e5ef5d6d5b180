import { expect, test } from 'vitest';
import { setTexts } from '../../../core/translations/translate';
import { readOffer } from './Offer';
import type { ServiceNode } from './ServiceNode';

test.each([
  ['1', 'DAYS', '1 jour'],
  ['1', 'DAY', '1 jour'],
  ['30', 'DAYS', '30 jours'],
  ['1', 'SEASONS', '1 SEASONS'],
  ['7 jours', undefined, '7 jours'],
])('%s and %s read "%s"', (validity, validity_type, shown) => {
  setTexts({ DAY: 'jour', DAYS: 'jours' });
  const node = { ipp: 'A', data: { price: '5', validity, validity_type } } as unknown as ServiceNode;
  expect(readOffer(node, 'price')?.validity).toBe(shown);
});
