/*
 * Runs the search over the listed services and compares the French names it finds, in the order of
 * the list, with those expected for each search text.
 */
import { expect, it, vi } from 'vitest';
import { listedServices } from '../../catalogue/services/serviceLists';
import texts from '../../catalogue/texts.json';
import { serviceMatcher } from './serviceMatcher';

// Gives the French text for any key, so that names and expectations both come from the same
// entries of `texts.json`.
vi.mock('../../core/translations/translate', () => ({
  translate: (key: keyof typeof texts) => texts[key].fr,
}));

it.each([
  ['carte', ['Activer ma carte']],
  ['points', ['Fidélité Corvane']],
  ['fidélité', ['Fidélité Corvane']],
  ['banque', ['Services financiers', 'Vers un compte en banque']],
  ['billet', ['Boutique']],
  ['livraison', ['Boutique']],
  ['chat', ['Service client']],
  ['ACHAT', ['Acheter du crédit']],
  ['cashout', ['Retirer de l’argent']],
  ['télé', ['TV en direct']],
  ['code pin', ['Changer mon code secret', 'Code secret oublié']],
])('“%s” finds %j', (search, expected) => {
  const found = listedServices.filter(serviceMatcher(search));
  expect(found.map(({ translationKey }) => texts[translationKey as keyof typeof texts].fr)).toEqual(expected);
});
