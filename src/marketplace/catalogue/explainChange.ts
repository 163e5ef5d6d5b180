import { isOpenEnd } from '../../backend/ApiError';
import { hasUnclearWords } from '../../backend/acceptedAnswer';
import { reasonOf } from '../../backend/reasonOf';
import { translate } from '../../core/translations/translate';

/** Why something of value was not changed; or that nobody knows whether it was. */
export function explainChange(error: unknown, failedKey: string): string {
  if (hasUnclearWords(error)) return `${error.message}\n${translate('MARKETPLACE.CHANGE_TRACE')}`;
  return isOpenEnd(error)
    ? translate('MARKETPLACE.CHANGE_UNKNOWN')
    : reasonOf(error, 'MARKETPLACE', failedKey);
}
