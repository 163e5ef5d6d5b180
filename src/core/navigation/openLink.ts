import { openOutside } from '../../platform/openOutside';
import { debugLog } from '../debugLog';
import { isAppRoute, splitAddress } from './address';
import { openRoute } from './navigation';

/** Follows a link from outside the code: within the app when it is one of its routes, else through the phone. */
export async function openLink(link: string): Promise<void> {
  if (isAppRoute(link)) await openRoute(link);
  else if (!openOutside(link)) debugLog(`The phone can't open ${splitAddress(link).path}`);
}
