import { parseServerResponse } from '../../../backend/parseServerResponse';
import { translate } from '../../../core/translations/translate';

/** The back end's own words where they are meant for the customer, else the text of a key. */
export function explainFailure(error: unknown, defaultKey: string): string {
  const text = error instanceof Error ? error.message : String(error);
  const message = parseServerResponse('AUTO_DEBIT_PAGE.ERROR', text);
  return message === text ? translate(defaultKey) : message;
}
