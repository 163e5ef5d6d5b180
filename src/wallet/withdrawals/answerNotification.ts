import { reasonOf } from '../../backend/reasonOf';
import { trackEvent } from '../../backend/tracking';
import { debugLog } from '../../core/debugLog';
import { translate } from '../../core/translations/translate';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { whileAsking } from '../../widgets/wait/whileAsking';
import { areWithdrawalsAsked, fetchPendingWithdrawals } from './checkPendingWithdrawals';
import type { PendingWithdrawal } from './PendingWithdrawal';
import { promptPendingWithdrawal } from './promptPendingWithdrawal';
import { timeLeft } from './timeLeft';

/**
 * For whoever taps a notification or its message, while the agent waits: asks about its withdrawal, or says why there is
 * nothing to ask. Where the operator lets nobody look it up, nothing can be said of it.
 */
export async function answerNotification(withdrawalId: string): Promise<void> {
  if (!areWithdrawalsAsked()) return;
  trackEvent('show_instant_cahout_push');
  const pending = await findPending();
  if (!pending) return;
  const due = pending.find(({ transactionId }) => transactionId === withdrawalId);
  if (due && timeLeft(due.date)) await promptPendingWithdrawal(due);
  else await showErrorDialog(translate(due ? 'NOTIFICATIONS.CANCELLED' : 'NOTIFICATIONS.NOT_PENDING'));
}

/** Nothing once the customer has given up. */
async function findPending(): Promise<readonly PendingWithdrawal[] | undefined> {
  try {
    return await whileAsking(fetchPendingWithdrawals, translate('TRANSACTION_LOADING'));
  } catch (error) {
    debugLog('The withdrawal of a notification could not be looked up', error);
    const triesAgain = await showErrorDialog(
      reasonOf(error, 'NOTIFICATIONS', 'NOTIFICATIONS.WITHDRAWALS_FAILED'),
      { buttons: 'both', okLabel: translate('TRY_AGAIN') },
    );
    return triesAgain ? findPending() : undefined;
  }
}
