import type { DataMap } from '../../core/StoreData';

/** The records of an answer that has to be a list of them. */
export function readRows(answer: unknown): readonly DataMap[] {
  if (Array.isArray(answer) && answer.every(isRecord)) return answer;
  throw new TypeError('The answer is no list of records');
}

export function isRecord(value: unknown): value is DataMap {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}
