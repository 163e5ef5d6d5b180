import { translate } from '../../../core/translations/translate';
import { storedNumberText } from '../../../widgets/contacts/numberText';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../../../widgets/dialogs/showSuccessDialog';
import { OneButton } from '../../../widgets/sheets/ActionButtonRow';
import type { SponsoringRequestStatus } from './sendInvitations';
import { showRequestResults } from './showRequestResults';

/** Tells how it went. True when nothing is left to do: all have gone, or the customer has seen which ones haven't. */
export async function tellOutcomes(outcomes: readonly SponsoringRequestStatus[]): Promise<boolean> {
  const failed = outcomes.filter(({ problem }) => problem !== undefined);
  const CHILD = outcomes.map(({ msisdn }) => storedNumberText(msisdn)).join(', ');
  const cancelLabel = translate('CLOSE');
  if (!failed.length) {
    await showSuccessDialog(translate('SPONSORSHIP.SUCCESS', { params: { CHILD } }), {
      buttons: OneButton.CANCEL,
      cancelLabel,
    });
    return true;
  }
  if (outcomes.length === 1) {
    await showErrorDialog(failed[0]?.problem ?? '');
    return false;
  }
  const options = {
    buttons: OneButton.NONE,
    okLabel: translate('SPONSORSHIP.SEE_DETAILS'),
    cancelLabel,
    showReceiptHint: false,
  };
  const wantsDetails =
    failed.length < outcomes.length
      ? await showSuccessDialog(translate('SPONSORSHIP.RESUME_SOME_SUCCESS_MESSAGE'), options)
      : await showErrorDialog(translate('SPONSORSHIP.RESUME_ERROR_MESSAGE'), options);
  if (wantsDetails) await showRequestResults(outcomes);
  return wantsDetails;
}
