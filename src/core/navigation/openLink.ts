import { openOutside } from '../../platform/openOutside';
import { debugLog } from '../debugLog';
import { isAppRoute, splitAddress } from './address';
import { openRoute } from './navigation';

/**
 * Follows a link from outside the code: within the app when it is one of its routes, else through the phone. False for
 * one that leads nowhere.
 */
export async function openLink(link: string): Promise<boolean> {
  if (!isAppRoute(link)) return (await openOutside(link)) !== 'forbidden';
  try {
    await openRoute(link);
    return true;
  } catch (error) {
    debugLog(`No page opens for ${splitAddress(link).path}`, error);
    return false;
  }
}
