import { translate } from '../../../core/translations/translate';
import { storedNumberText } from '../../../widgets/contacts/numberText';
import type { AppDialogOptions } from '../../../widgets/dialogs/showAppDialog';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../../../widgets/dialogs/showSuccessDialog';
import { showUnderWayDialog } from '../../../widgets/dialogs/showUnderWayDialog';
import type { SponsoringRequestStatus } from './sendInvitations';
import { showRequestResults } from './showRequestResults';

/** Tells how it went. True when nothing is left to do: all have gone, or the customer has seen which ones haven't. */
export async function tellOutcomes(outcomes: readonly SponsoringRequestStatus[]): Promise<boolean> {
  const ends = new Set(outcomes.map(({ end }) => end));
  const CHILD = outcomes.map(({ person }) => storedNumberText(person.msisdn)).join(', ');
  const cancelLabel = translate('CLOSE');
  if (!ends.has('refused') && !ends.has('unknown')) {
    await showSuccessDialog(translate('SPONSORSHIP.SUCCESS', { params: { CHILD } }), {
      buttons: 'back',
      cancelLabel,
    });
    return true;
  }
  if (outcomes.length === 1) {
    const show = ends.has('unknown') ? showUnderWayDialog : showErrorDialog;
    await show(outcomes[0]?.problem ?? '');
    return false;
  }
  const options: AppDialogOptions = {
    buttons: 'both',
    okLabel: translate('SPONSORSHIP.SEE_DETAILS'),
    cancelLabel,
    showReceiptHint: false,
  };
  const wantsDetails = await summarise(ends, CHILD, options);
  if (wantsDetails) await showRequestResults(outcomes);
  return wantsDetails;
}

function summarise(
  ends: ReadonlySet<SponsoringRequestStatus['end']>,
  CHILD: string,
  options: AppDialogOptions,
) {
  if (ends.has('unknown')) return showErrorDialog(translate('SPONSORSHIP.RESUME_UNKNOWN_MESSAGE'), options);
  if (ends.has('sent')) {
    const message = translate('SPONSORSHIP.RESUME_SOME_SUCCESS_MESSAGE', { params: { CHILD } });
    return showSuccessDialog(message, options);
  }
  return showErrorDialog(translate('SPONSORSHIP.RESUME_ERROR_MESSAGE'), options);
}
