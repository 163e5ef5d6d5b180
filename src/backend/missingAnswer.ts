import { translate } from '../core/translations/translate';
import { ApiError } from './ApiError';

/** For whoever gives up waiting, or has to go on without a word: the customer reads what a lost connection says. */
export function missingAnswer(): ApiError {
  return new ApiError(translate('ERROR_WHILE_OPERATION'), 0);
}
