import { type Fields, fieldsOf, textOf } from '../core/values/fieldReaders';
import { ApiError } from './ApiError';

/** For answers that may say nothing of a status: only a plain no is one, and its reason is thrown. */
export function unlessRefused(answer: unknown): Fields {
  const fields = fieldsOf(answer);
  const isNo = fields.responseStatus === 'KO' || Number(fields.status) >= 400;
  if (isNo) throw new ApiError(textOf(fields.message) ?? '', 200);
  return fields;
}
