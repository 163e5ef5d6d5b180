import type { DataMap } from '../../core/StoreData';
import { isRecord } from '../../core/values/isRecord';

/** The records of an answer that has to be a list of them. */
export function readRows(answer: unknown): readonly DataMap[] {
  if (Array.isArray(answer) && answer.every(isRecord)) return answer;
  throw new TypeError('The answer is no list of records');
}

export { isRecord };
