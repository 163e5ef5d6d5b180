import { debugLog } from '../../core/debugLog';
import { inTime } from '../../core/values/inTime';

/** Whether a picture is here to be shown: after a yes it appears at once, in its own size. */
export async function canBeSeen(address: string): Promise<boolean> {
  const picture = new Image();
  picture.src = address;
  const isDrawn = picture.decode().then(() => true);
  try {
    return (await inTime(isDrawn)) ?? false;
  } catch (error) {
    debugLog('A picture can’t be shown', error);
    return false;
  }
}
