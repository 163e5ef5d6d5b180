import { translate } from '../core/translations/translate';
import { ApiError } from './ApiError';

/** How long anybody looks at a wait card for an answer that another try can bring, too. */
export const ANSWER_PATIENCE_MS = 15_000;

/** For whoever gives up waiting, or has to go on without a word: the customer reads what a lost connection says. */
export function missingAnswer(): ApiError {
  return new ApiError(translate('ERROR_WHILE_OPERATION'), 0);
}
