import type { ApiError } from '../backend/ApiError';
import { translate } from '../core/translations/translate';
import { type KeyedValue, parseKeyValueList } from '../core/values/parseKeyValueList';
import { showErrorDialog } from '../widgets/dialogs/showErrorDialog';
import { OneButton } from '../widgets/sheets/ActionButtonRow';

/** The customer's yes: it goes in front of the first request, which is then sent again. */
export interface RepeatConsent {
  caction: '1';
  txnid: KeyedValue;
  service: KeyedValue | undefined;
}

/**
 * The back end makes the same payment a second time only when the customer says so. Nothing when a refusal is no such
 * question. It also comes after a single tap: browsers send a request again when its connection breaks.
 */
export async function askConfirmIdenticalTransaction(
  { message }: ApiError,
  operation: string,
): Promise<RepeatConsent | 'declined' | undefined> {
  const { txnid, mtdservice } = parseKeyValueList(message);
  if (!message.includes('IDENTICAL_TRANSACTION') || !txnid) return undefined;
  const isWanted = await showErrorDialog(
    translate('TRANSFERT_PAGE.IDENTICAL_TRANSACTION_MESSAGE', { params: { operation } }),
    {
      buttons: OneButton.NONE,
      okLabel: translate('TRANSFERT_PAGE.CONFIRM'),
      cancelLabel: translate('NO'),
    },
  );
  return isWanted ? { caction: '1', txnid, service: mtdservice } : 'declined';
}
