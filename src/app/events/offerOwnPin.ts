import { reasonOf } from '../../backend/reasonOf';
import { container } from '../../core/Container';
import { showRoute } from '../../core/navigation/navigation';
import { oneAtATime } from '../../core/oneAtATime';
import { translate } from '../../core/translations/translate';
import { PinKeeper } from '../../session/pin/PinKeeper';
import { PinToReplace } from '../../session/pin/PinToReplace';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';

/** Leads to where the operator's first PIN is replaced. There the one that has just been typed isn't asked for again. */
export const offerOwnPin = oneAtATime(async (reason: string, pin?: string) => {
  container.get(PinKeeper).forget();
  const wantsChange = await showErrorDialog(reasonOf(reason, '', 'SETTINGS.CHOOSE_OWN_CODE'), {
    buttons: 'both',
    okLabel: translate('SELF_SUBSCRIPTION.CHANGE_CODE'),
  });
  const typed = pin && new PinToReplace(pin);
  if (wantsChange) await showRoute('/account/zmy/change-pin', { arguments: typed });
});
