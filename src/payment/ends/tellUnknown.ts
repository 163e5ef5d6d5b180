import { quoteAnswer } from '../../backend/quoteAnswer';
import { NavDirection } from '../../core/navigation/Navigator';
import { openRoute } from '../../core/navigation/navigation';
import { isPageLeaving } from '../../core/paymentUnderWay';
import { translate } from '../../core/translations/translate';
import { openAfterSignIn } from '../../session/wantedPage';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { showUnderWayDialog } from '../../widgets/dialogs/showUnderWayDialog';
import { PLACES, type Place } from './places';

export interface OpenEnd {
  /** The payment as the customer would tell it. */
  name: string;
  place: Place | null;
  /** In place of the usual words, which name the place. */
  text?: string;
  isSlow?: boolean;
}

/** Nobody knows what has become of a payment: says so, and leads to where it can be seen. */
export function tellUnknown({ name, place, text, isSlow }: OpenEnd): Promise<void> {
  const message = text ?? translate(`PAYMENT.UNKNOWN.${place}`, { params: { operation: name } });
  return leadTo(place, message, isSlow ? showUnderWayDialog : showErrorDialog);
}

/**
 * The back end has said something that may mean anything, such as "Paid" or "Closed": the customer reads it, and finds
 * out the rest where the payment can be seen. `trace` says how, where that is no page.
 */
export function tellSaid({ name, place }: OpenEnd, said: string, trace?: string): Promise<void> {
  const hint = trace ?? translate(`PAYMENT.TRACE.${place}`, { params: { operation: name } });
  return leadTo(place, `${quoteAnswer(said)}\n${hint}`, showUnderWayDialog);
}

/** The place takes that of the page. */
async function leadTo(place: Place | null, message: string, show: typeof showErrorDialog): Promise<void> {
  const address = place && PLACES[place];
  const wantsToSee = await show(message, {
    buttons: address ? 'both' : 'back',
    okLabel: address ? translate(`PAYMENT.SEE.${place}`) : undefined,
    isDismissible: false,
    draggable: false,
  });
  if (!wantsToSee || !address) return;
  // The session may have ended meanwhile.
  if (isPageLeaving()) openAfterSignIn(address);
  else void openRoute(address, { direction: NavDirection.REPLACE });
}
