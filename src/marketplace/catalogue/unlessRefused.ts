import { ApiError } from '../../backend/ApiError';
import { type Fields, fieldsOf, textOf } from '../../core/values/fieldReaders';

/** For answers that may say nothing of a status: only a plain no is one, and its reason is thrown. */
export function unlessRefused(answer: unknown): Fields {
  const fields = fieldsOf(answer);
  if (fields.responseStatus === 'KO') throw new ApiError(textOf(fields.message) ?? '', 200);
  return fields;
}
