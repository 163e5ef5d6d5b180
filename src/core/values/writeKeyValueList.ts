import type { KeyedValue } from './parseKeyValueList';

/** The opposite of `parseKeyValueList`: "color:red;size:42". */
export function writeKeyValueList(pairs: Readonly<Record<string, KeyedValue>>): string {
  return Object.entries(pairs)
    .map(
      ([key, value]) =>
        `${key}:${typeof value === 'string' ? escapeSeparators(value) : writeKeyValueList(value)}`,
    )
    .join(';');
}

function escapeSeparators(text: string): string {
  return text.replace(/[:;]/g, '\\$&');
}
