import type { BackendEvents } from '../../../backend/BackendEvents';
import { openRoute } from '../../../core/navigation/navigation';
import { translate } from '../../../core/translations/translate';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { OneButton } from '../../../widgets/sheets/ActionButtonRow';

const CHANGE_PIN_PAGE = '/account/zmy/change-pin?withDefaultPin=true';

/** Tells why the balances stay closed, and leads to the way out where there is one. */
export async function showBalanceError(
  error: string,
  events: Pick<BackendEvents, 'userBlocked'>,
): Promise<void> {
  if (error.includes('USER_BLOCKED')) return events.userBlocked();
  if (!/MUST_CHANGE_PIN|CODE:00359/.test(error)) {
    await showErrorDialog(messageOf(error));
    return;
  }
  const wantsChange = await showErrorDialog(messageOf(error), {
    buttons: OneButton.NONE,
    okLabel: translate('SELF_SUBSCRIPTION.CHANGE_CODE'),
  });
  if (wantsChange) void openRoute(CHANGE_PIN_PAGE);
}

/** The text for the customer comes last: "CODE:00359;…" or "CODE:00359;MESSAGE:…". */
function messageOf(error: string): string {
  return error
    .slice(error.lastIndexOf(';') + 1)
    .replace(/^\s*message\s*:/i, '')
    .trim();
}
