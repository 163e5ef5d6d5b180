import { messageOf } from '../../backend/messageOf';
import { reasonOf } from '../../backend/reasonOf';
import { container } from '../../core/Container';
import { showRoute } from '../../core/navigation/navigation';
import { oneAtATime } from '../../core/oneAtATime';
import { translate } from '../../core/translations/translate';
import { PinKeeper } from '../../session/pin/PinKeeper';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { OneButton } from '../../widgets/sheets/ActionButtonRow';

/** Leads to where the operator's first PIN is replaced. There the one that has just been typed isn't asked for again. */
export async function offerOwnPin(reason: string, pin?: string): Promise<void> {
  await container.get(PinKeeper).keepForReplacement(pin);
  await showNotice(reason);
}

const showNotice = oneAtATime(async (reason: string) => {
  const wantsChange = await showErrorDialog(reasonOf(messageOf(reason), '', 'SETTINGS.CHOOSE_OWN_CODE'), {
    buttons: OneButton.NONE,
    okLabel: translate('SELF_SUBSCRIPTION.CHANGE_CODE'),
  });
  if (wantsChange) await showRoute('/account/zmy/change-pin');
});
