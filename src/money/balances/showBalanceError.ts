import { BackendEvents } from '../../backend/BackendEvents';
import { messageOf } from '../../backend/messageOf';
import { wantsOwnPin } from '../../backend/wantsOwnPin';
import { container } from '../../core/Container';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';

/** Tells why the balances stay closed, and leads to the way out where there is one. */
export async function showBalanceError(error: string): Promise<void> {
  const events = container.get(BackendEvents);
  if (error.includes('USER_BLOCKED')) return events.userBlocked();
  if (wantsOwnPin(error)) return events.ownPinWanted(error);
  await showErrorDialog(messageOf(error));
}
