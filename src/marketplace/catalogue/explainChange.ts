import { isOpenEnd } from '../../backend/ApiError';
import { reasonOf } from '../../backend/reasonOf';
import { translate } from '../../core/translations/translate';

/** Why something of value was not changed; or that nobody knows whether it was. */
export function explainChange(error: unknown, failedKey: string): string {
  if (!isOpenEnd(error)) return reasonOf(error, 'MARKETPLACE', failedKey);
  const hasWords = error.status === 200;
  return hasWords
    ? `${error.message}\n${translate('MARKETPLACE.CHANGE_TRACE')}`
    : translate('MARKETPLACE.CHANGE_UNKNOWN');
}
