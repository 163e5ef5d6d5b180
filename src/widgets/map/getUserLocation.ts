import { debugLog } from '../../core/debugLog';
import { rememberPage } from '../../core/navigation/navigation';
import { translate } from '../../core/translations/translate';
import { currentPosition, type GeoPoint } from '../../platform/position';
import { showChoiceDialog } from '../dialogs/showChoiceDialog';
import { ensurePermission } from '../permissions/ensurePermission';

/**
 * Where the customer is, asking for the permission first. Nothing where that can't be told, and the customer knows why,
 * unless nobody waits for it any longer: phones may take a quarter of a minute.
 */
export async function getUserLocation(isAwaited = rememberPage()): Promise<GeoPoint | undefined> {
  if (!(await ensurePermission('location'))) return undefined;
  try {
    return await currentPosition();
  } catch (error) {
    debugLog('The phone doesn’t know where it is', error);
    if (!isAwaited()) return undefined;
    await showChoiceDialog({
      title: translate('MAP.NO_POSITION_TITLE'),
      message: translate('MAP.NO_POSITION'),
      actions: [{ label: translate('OK') }],
    });
    return undefined;
  }
}
