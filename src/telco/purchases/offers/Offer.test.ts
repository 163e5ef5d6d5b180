import { expect, test } from 'vitest';
import { setTexts } from '../../../core/translations/translate';
import { describeOffer, readOffer } from './Offer';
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

test('in words, too, minutes for other networks are told from the rest', () => {
  setTexts({ BUY_FORFAIT_AND_DATA: { OTHER_NETWORKS: 'autres réseaux' } });
  const node = { ipp: 'A', data: { price: '5', voice: '100 min', voice_out: '20 min', validity: '7 jours' } };
  const offer = readOffer(node as unknown as ServiceNode, 'price')!;
  expect(describeOffer(offer, ['voice', 'voiceElsewhere', 'data'])).toBe(
    '100 min, 20 min (autres réseaux), 7 jours',
  );
});
