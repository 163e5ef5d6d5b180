import { debugLog } from '../../core/debugLog';
import { rememberPage } from '../../core/navigation/navigation';
import { currentPosition, type GeoPoint } from '../../platform/position';
import { explainNoPosition } from './explainNoPosition';

/**
 * Where the customer is; the browser asks whether it may tell. Nothing where that can't be told, and the customer knows
 * what it takes, unless nobody waits for it any longer: phones may take a quarter of a minute.
 */
export async function getUserLocation(isAwaited = rememberPage()): Promise<GeoPoint | undefined> {
  try {
    return await currentPosition();
  } catch (error) {
    debugLog('The phone doesn’t know where it is', error);
    if (isAwaited()) await explainNoPosition();
    return undefined;
  }
}
