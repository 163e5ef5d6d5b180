import { debugLog } from '../../core/debugLog';
import { isAppRoute, splitAddress } from '../../core/navigation/address';
import { openRoute } from '../../core/navigation/navigation';
import { openOutside } from '../../platform/openOutside';

/**
 * Follows a link that an operator or partner has written: within the app when it is one of its routes, else through the
 * phone. The customer is told when it leads nowhere.
 */
export async function followOutsideLink(link: string): Promise<void> {
  try {
    if (isAppRoute(link)) await openRoute(link);
    else if ((await openOutside(link)) === 'forbidden') throw new Error('The phone may not open it');
  } catch (error) {
    debugLog(`No page opens for ${splitAddress(link).path}`, error);
    const { explainDeadLink } = await import('./explainDeadLink');
    await explainDeadLink(error);
  }
}
