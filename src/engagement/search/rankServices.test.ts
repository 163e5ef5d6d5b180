import { expect, test } from 'vitest';
import type { Service } from '../../catalogue/services/Service';
import { editDistance, rankServices } from './rankServices';

const services = ['Mes opérations', 'Internet', 'Frais', 'Forfaits internet', 'Aide'].map(
  (translationKey) => ({ id: translationKey, translationKey }) as Service,
);

test.each([
  ['je veux voir mes OPERATIONS', 'Mes opérations'],
  ['acheter internet', 'Internet'],
  ['le prix, les frait', 'Frais'],
])('"%s" finds %s first', (request, name) => {
  expect(rankServices(services, request)[0]!.id).toBe(name);
});

test.each([
  ['', 'abc', 3],
  ['kitten', 'sitting', 3],
  ['frais', 'frais', 0],
])('from "%s" to "%s" it is %s letters', (one, other, distance) => {
  expect([editDistance(one, other), editDistance(other, one)]).toEqual([distance, distance]);
});
