import { type Fields, fieldsOf, textOf } from '../core/values/fieldReaders';
import { ApiError } from './ApiError';
import { isBackEndLost } from './failures';
import { missingAnswer } from './missingAnswer';
import { judge } from './readVerdict';

/**
 * For answers that needn't prove anything: only a plain no is one, and its reason is thrown. Where no money moves, a
 * status is enough for that.
 */
export function unlessRefused(answer: unknown): Fields {
  const fields = fieldsOf(answer);
  if (isBackEndLost(fields.status)) throw missingAnswer();
  const isNo = judge(answer).verdict === 'no' || Number(fields.status) >= 400;
  if (isNo) throw new ApiError(textOf(fields.message) ?? '', 200);
  return fields;
}
