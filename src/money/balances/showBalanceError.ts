import { BackendEvents } from '../../backend/BackendEvents';
import { reasonOf } from '../../backend/reasonOf';
import { wantsOwnPin } from '../../backend/wantsOwnPin';
import { container } from '../../core/Container';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import type { BalancesRefused } from './BalancesRefused';

/** Tells why the balances stay closed, and leads to the way out where there is one. */
export async function showBalanceError({ message, pin }: BalancesRefused): Promise<void> {
  const events = container.get(BackendEvents);
  if (message.includes('USER_BLOCKED')) return events.userBlocked();
  if (wantsOwnPin(message)) return events.ownPinWanted(message, pin);
  await showErrorDialog(reasonOf(message, '', 'ERROR_WITH_EMOJI'));
}
