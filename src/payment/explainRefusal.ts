import type { ApiError } from '../backend/ApiError';
import { parseServerResponse } from '../backend/parseServerResponse';
import { trackEvent } from '../backend/tracking';
import { translate } from '../core/translations/translate';
import { showErrorDialog } from '../widgets/dialogs/showErrorDialog';

/** Tells the customer why a payment was refused. `event` is the name that its success would have been counted under. */
export async function explainRefusal({ code, message }: ApiError, event: string): Promise<void> {
  // By now the customer has been told, and offered the way out.
  if (code === 'USER_BLOCKED') return;
  const reason = parseServerResponse('TRANSFERT_PAGE', message);
  trackEvent(`failed_${event}`, { message: reason });
  // The same payment has gone before: "nothing" would be read as that one.
  const hasGoneBefore = code === 'IDENTICAL_TRANSACTION';
  await showErrorDialog(hasGoneBefore ? reason : `${reason}\n${translate('NOTHING_SENT')}`);
}
