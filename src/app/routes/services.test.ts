import { expect, test } from 'vitest';
import { usesOf } from '../../catalogue/countedKeys';
import { builtInServices } from '../../catalogue/services/builtInServices';
import texts from '../../catalogue/texts.json';
import { splitAddress } from '../../core/navigation/address';
import { findRoute } from '../../core/navigation/findRoute';
import { ServiceKeyGuard } from '../guards/ServiceKeyGuard';
import { rootModule } from './rootModule';

test('the catalogue knows whose uses are counted on a page', () => {
  const countedFor = (url: string) => {
    const route = findRoute(rootModule, splitAddress(url).path);
    const guards = route && 'guards' in route ? route.guards : [];
    return guards.filter((guard) => guard instanceof ServiceKeyGuard).map(({ serviceKey }) => serviceKey);
  };
  const strangers = [...builtInServices.values()].filter(({ id, url }) => {
    const keys = countedFor(url);
    return keys.length > 0 && !keys.some((key) => usesOf(id, { [key]: 1 }));
  });
  // The first has the page of another service, the second is a part of one that is no service.
  expect(strangers.map(({ id }) => id)).toEqual([
    'ZMY.SERVICES.PAY_WITH_QRCODE',
    'ZMY.CORVANEPRODUCT.FO.SUIVI_CONSO',
  ]);
});

test('every service has a name and a page of its own', () => {
  const services = [...builtInServices.values()];
  expect(services.filter(({ translationKey }) => !(translationKey in texts))).toEqual([]);

  const hasPage = (url: string) => 'page' in (findRoute(rootModule, splitAddress(url).path) ?? {});
  const homeless = services.filter(({ url }) => !hasPage(url)).map(({ id }) => id);
  // Offered in other countries; here a tap on them says that they are not available.
  expect(homeless).toEqual(['ZMY.SERVICES.TRAVEL', 'TELCO.SERVICES.FIXE.BILLING_POSTPAID']);
  // As the operator's advertisements call the customer's points.
  expect(hasPage('/loyalty')).toBe(true);
});
