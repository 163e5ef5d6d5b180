import { NavDirection } from '../core/navigation/Navigator';
import { isInSight, leavePage, openRoute } from '../core/navigation/navigation';
import type { Layer } from '../core/navigation/PageStack';
import { readRouteId } from '../core/navigation/readRouteId';
import { translate } from '../core/translations/translate';
import { AppIcon } from '../widgets/icons/AppIcon';
import { showMessageSheet } from '../widgets/sheets/showMessageSheet';

type Corner = 'CORNER_TV' | 'ESPORT';

/** For a page that only subscribers see: it gives way to the shop, or closes. Whoever has left it already is asked nothing. */
export async function leaveForSubscription(
  page: Layer<unknown>,
  corner: Corner,
  passId: string | undefined,
): Promise<void> {
  const goesToShop = isInSight(page) && (await offerSubscription(corner, passId));
  if (!goesToShop) leavePage(page);
}

/**
 * Tells what only subscribers see. The shop's page of the pass takes the place of the page that is open, where the
 * customer wants it; false otherwise. Without a pass the shop itself opens.
 */
export async function offerSubscription(corner: Corner, passId: string | undefined): Promise<boolean> {
  const agrees = await showMessageSheet(translate(`${corner}.SOUSCRIPTION_MESSAGE_REQUIRED`), {
    title: translate(`${corner}.SOUSCRIPTION_REQUIRED`),
    image: <AppIcon name={corner === 'ESPORT' ? 'esport' : 'yondo_abonnement-tv'} size={56} />,
    okLabel: translate(`${corner}.SUBSCRIBE`),
    isDismissible: false,
  });
  if (!agrees) return false;
  const pass = readRouteId(passId);
  const address = pass === undefined ? '/marketplace/' : `/marketplace/detailed-sva/${pass}`;
  await openRoute(address, { direction: NavDirection.REPLACE });
  return true;
}
