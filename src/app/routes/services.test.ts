import { expect, test } from 'vitest';
import { builtInServices } from '../../catalogue/items/builtInServices';
import texts from '../../catalogue/texts.json';
import { splitAddress } from '../../core/navigation/address';
import { findRoute } from '../../core/navigation/findRoute';
import { rootModule } from './rootModule';

test('every service has a name and a page of its own', () => {
  const services = [...builtInServices.values()];
  expect(services.filter(({ translationKey }) => !(translationKey in texts))).toEqual([]);

  const hasPage = (url: string) => 'page' in (findRoute(rootModule, splitAddress(url).path) ?? {});
  const homeless = services.filter(({ url }) => !hasPage(url)).map(({ id }) => id);
  // Offered in other countries; here a tap on them says that they are not available.
  expect(homeless).toEqual(['ZMY.SERVICES.TRAVEL', 'TELCO.SERVICES.FIXE.BILLING_POSTPAID']);
});
