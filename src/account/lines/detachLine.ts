import { ApiClient } from '../../backend/ApiClient';
import { acceptedAnswer } from '../../backend/acceptedAnswer';
import { reasonOf } from '../../backend/reasonOf';
import { PushEnvironment, trackEvent } from '../../backend/tracking';
import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { translate } from '../../core/translations/translate';
import { spacedNumber } from '../../core/values/spacedNumber';
import { UserService } from '../../session/UserService';
import { askToConfirm } from '../../widgets/dialogs/askToConfirm';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../../widgets/dialogs/showSuccessDialog';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';
import { keepNumbers, readNumbers } from './keepNumbers';

/** Takes a line away from the customer's own, once the customer agrees. True when that is done. */
export async function detachLine(number: string): Promise<boolean> {
  trackEvent('account_delete_line_click', {}, PushEnvironment.FIREBASE);
  const question = translate('ACCOUNTPAGE.DETACH_CONFIRM', { params: { msisdn: spacedNumber(number) } });
  const labels = { okLabel: translate('YES'), cancelLabel: translate('NO') };
  if (!(await askToConfirm(question, labels))) return false;
  try {
    await whileWaiting(() => takeAway(number));
  } catch (error) {
    debugLog('The line could not be taken away', error);
    await showErrorDialog(reasonOf(error, 'ACCOUNTPAGE.ERROR', 'ACCOUNTPAGE.ERROR.DETACH_FAILED'));
    return false;
  }
  const { numbers } = container.get(UserService).currentUser.info;
  await keepNumbers(numbers.filter((line) => line !== number));
  await showSuccessDialog(translate('ACCOUNTPAGE.DETACH_FORM_SUCCESS'), { buttons: 'back' });
  return true;
}

/** Fails while the line is still there: the answer alone may have been lost. */
async function takeAway(msisdn: string): Promise<void> {
  try {
    const answer = await container.get(ApiClient).deleteJson('/un-attach', { query: { msisdn } });
    acceptedAnswer(answer, { mayBeEmpty: true });
  } catch (error) {
    if ((await readNumbers())?.includes(msisdn) !== false) throw error;
  }
}
