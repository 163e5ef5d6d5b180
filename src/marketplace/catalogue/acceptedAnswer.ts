import { ApiError } from '../../backend/ApiError';
import { type Fields, fieldsOf, textOf } from '../../core/values/fieldReaders';

/** The shop also says no in answers that have succeeded: its reason is thrown, like that of any other refusal. */
export function acceptedAnswer(answer: unknown): Fields {
  const fields = fieldsOf(answer);
  if (fields.responseStatus !== 'OK') throw new ApiError(textOf(fields.message) ?? '', 200);
  return fields;
}
