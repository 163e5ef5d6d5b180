import { readPattern } from '../core/values/readPattern';
import { configValue } from './configValue';

/** A regular expression of the operator's; the default in place of one that is broken. */
export function configPattern(key: string, defaultPattern: string): string {
  const pattern = configValue(key, 'text', defaultPattern);
  return readPattern(pattern) ? pattern : defaultPattern;
}
