import { NavDirection } from '../core/navigation/Navigator';
import { openRoute } from '../core/navigation/navigation';
import { readRouteId } from '../core/navigation/readRouteId';
import { translate } from '../core/translations/translate';
import { AppIcon } from '../widgets/icons/AppIcon';
import { showMessageSheet } from '../widgets/sheets/showMessageSheet';

/**
 * Tells what only subscribers see. The shop's page of the pass takes the place of the page that is open, where the
 * customer wants it; false otherwise. Without a pass the shop itself opens.
 */
export async function offerSubscription(
  corner: 'CORNER_TV' | 'ESPORT',
  passId: string | undefined,
): Promise<boolean> {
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
