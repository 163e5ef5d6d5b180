import { isOpenEnd } from '../../backend/ApiError';
import { reasonOf } from '../../backend/reasonOf';
import { translate } from '../../core/translations/translate';

/** Why something of value was not changed; or that nobody knows whether it was, since no answer came. */
export function explainChange(error: unknown, failedKey: string): string {
  return isOpenEnd(error)
    ? translate('MARKETPLACE.CHANGE_UNKNOWN')
    : reasonOf(error, 'MARKETPLACE', failedKey);
}
