import { NavDirection } from '../../core/navigation/Navigator';
import { openRoute } from '../../core/navigation/navigation';
import { isPageLeaving } from '../../core/paymentUnderWay';
import { translate } from '../../core/translations/translate';
import { openAfterSignIn } from '../../session/wantedPage';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { showUnderWayDialog } from '../../widgets/dialogs/showUnderWayDialog';
import { OneButton } from '../../widgets/sheets/ActionButtonRow';
import { PLACES, type Place } from './places';

export interface OpenEnd {
  /** The payment as the customer would tell it. */
  name: string;
  place: Place | null;
  /** In place of the usual words, which name the place. */
  text?: string;
  isSlow?: boolean;
}

/**
 * Nobody knows what has become of a payment: says so, and leads to where it can be seen, which takes the page's place.
 */
export async function tellUnknown(
  { name, place, text, isSlow }: OpenEnd,
  reason = translate('PAYMENT.NO_ANSWER'),
): Promise<void> {
  const address = place && PLACES[place];
  const show = isSlow ? showUnderWayDialog : showErrorDialog;
  const words = text ?? translate(`PAYMENT.UNKNOWN.${place}`, { params: { operation: name } });
  const wantsToSee = await show(
    words.replace('{REASON}', () => reason.replace(/[.\s]+$/, '')),
    {
      buttons: address ? OneButton.NONE : OneButton.CANCEL,
      okLabel: address ? translate(`PAYMENT.SEE.${place}`) : undefined,
      isDismissible: false,
      draggable: false,
    },
  );
  if (!wantsToSee || !address) return;
  // The session may have ended meanwhile.
  if (isPageLeaving()) openAfterSignIn(address);
  else void openRoute(address, { direction: NavDirection.REPLACE });
}
