import { translate } from '../core/translations/translate';
import { textOf } from '../core/values/fieldReaders';
import { withoutMarkup } from '../core/values/withoutMarkup';
import { ApiError } from './ApiError';
import { parseServerResponse } from './parseServerResponse';

/**
 * What the customer reads about a failure: the text under `keys` for the back end's code, such as
 * "AUTO_DEBIT_PAGE.ERROR.NOT_FOUND", else the back end's own sentence, else the text of the key `fallback`. Takes
 * whatever was thrown, or the message of an answer that is a refusal.
 */
export function reasonOf(error: unknown, keys: string, fallback: string): string {
  return withoutMarkup(formattedReasonOf(error, keys, fallback));
}

/** The same for where its links can be drawn, if it has any. */
export function formattedReasonOf(error: unknown, keys: string, fallback: string): string {
  if (error instanceof ApiError && isOwnText(error)) return error.message;
  const text = error instanceof ApiError ? error.message : textOf(error);
  return parseServerResponse(keys, text ?? '', { fallback: translate(fallback) });
}

/** Where the back end said nothing, such as for a lost connection. */
function isOwnText({ status, isOpen }: ApiError): boolean {
  return status === 0 || isOpen;
}
