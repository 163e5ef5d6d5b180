import { debugLog } from '../../core/debugLog';
import { isAppRoute, joinQuery, queryText } from '../../core/navigation/address';
import { NavDirection } from '../../core/navigation/Navigator';
import { openRoute } from '../../core/navigation/navigation';
import { explainDeadLink } from '../../widgets/dialogs/explainDeadLink';
import type { FavoriteItem } from '../../widgets/favorites/FavoriteItem';

/** Opens the page that takes a favourite. An address may name any page, but it must be one of the app's own. */
export async function handOver(favorite: FavoriteItem, page: string): Promise<void> {
  if (!isAppRoute(page)) return explainDeadLink();
  const { value: to, name } = favorite;
  const direction = NavDirection.REPLACE;
  try {
    await openRoute(joinQuery(page, queryText({ to, name })), { arguments: favorite, direction });
  } catch (error) {
    debugLog('A favourite is wanted by a page that doesn’t open', error);
    await explainDeadLink(error);
  }
}
