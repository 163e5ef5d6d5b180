import type { MiddlewareHandler } from 'hono';
import { SHOP_TEXTS } from '../marketplace/shopTexts';
import { Refusal } from '../world/Refusal';
import type { ApiEnv } from './guards';

interface MenuEntry {
  deeplink?: string;
  profile?: readonly string[];
}

/** For what is done on a page of the shop that its menu has for some people only: the app hides it from all others. */
export function onlyShopTeam(page: string): MiddlewareHandler<ApiEnv> {
  return (c, next) => {
    const menu: readonly MenuEntry[] = JSON.parse(SHOP_TEXTS.MP_MENU_SERVICES!.fr);
    const team = menu.flatMap(({ deeplink, profile = [] }) => (deeplink === page ? profile : []));
    if (!team.includes(c.get('session').customer.shopProfile ?? '')) throw NOT_IN_THE_TEAM;
    return next();
  };
}

const NOT_IN_THE_TEAM = new Refusal(
  'NOT_ALLOWED',
  { fr: 'Cela est réservé à l’équipe de la boutique.', en: 'This is for the shop’s team only.' },
  403,
);
