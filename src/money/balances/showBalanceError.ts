import type { BackendEvents } from '../../backend/BackendEvents';
import { container } from '../../core/Container';
import { showRoute } from '../../core/navigation/navigation';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { mustChangePin } from '../../session/pin/pinFacts';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { OneButton } from '../../widgets/sheets/ActionButtonRow';
import { wantsOwnPin } from './BalancesRefused';

/** Tells why the balances stay closed, and leads to the way out where there is one. */
export async function showBalanceError(
  error: string,
  events: Pick<BackendEvents, 'userBlocked'>,
): Promise<void> {
  if (error.includes('USER_BLOCKED')) return events.userBlocked();
  if (!wantsOwnPin(error)) {
    await showErrorDialog(messageOf(error));
    return;
  }
  await container.get(StoreData).keepForCustomer(mustChangePin.as(true));
  const wantsChange = await showErrorDialog(messageOf(error), {
    buttons: OneButton.NONE,
    okLabel: translate('SELF_SUBSCRIPTION.CHANGE_CODE'),
  });
  if (wantsChange) await showRoute('/account/zmy/change-pin');
}

/** The text for the customer comes last: "CODE:00359;…" or "CODE:00359;MESSAGE:…". */
function messageOf(error: string): string {
  return error
    .slice(error.lastIndexOf(';') + 1)
    .replace(/^\s*message\s*:/i, '')
    .trim();
}
