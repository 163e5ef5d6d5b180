import type { DataMap } from '../core/StoreData';

/** The fields of whatever came; none when it is no record. */
export function fieldsOf(value: unknown): DataMap {
  return typeof value === 'object' && value !== null && !Array.isArray(value) ? (value as DataMap) : {};
}
