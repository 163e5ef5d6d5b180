import type { ApiError } from '../../backend/ApiError';
import { translate } from '../../core/translations/translate';
import { type KeyedValue, parseKeyValueList } from '../../core/values/parseKeyValueList';
import { askToConfirm } from '../../widgets/dialogs/askToConfirm';

/** The customer's yes: it goes in front of the first request, which is then sent again. */
export interface RepeatConsent {
  caction: '1';
  txnid: KeyedValue;
  service: KeyedValue | undefined;
}

export function isRepeatQuestion({ message }: ApiError): boolean {
  return message.includes('IDENTICAL_TRANSACTION') && parseKeyValueList(message).txnid !== undefined;
}

/** Nothing when the customer doesn't want the same payment a second time. */
export async function askToRepeat(
  { message }: ApiError,
  payment: string,
): Promise<RepeatConsent | undefined> {
  const { txnid, mtdservice } = parseKeyValueList(message);
  const isWanted = await askToConfirm(
    translate('TRANSFERT_PAGE.IDENTICAL_TRANSACTION_MESSAGE', { params: { operation: payment } }),
    { okLabel: translate('TRANSFERT_PAGE.CONFIRM'), cancelLabel: translate('NO') },
  );
  return isWanted && txnid ? { caction: '1', txnid, service: mtdservice } : undefined;
}
