/** A value of such a list: a text, or one further pair. */
export type KeyedValue = string | { readonly [key: string]: KeyedValue };

const SEMICOLON = '\u0001';
const COLON = '\u0002';

/**
 * Reads the back end's compact texts, "CODE:USER_BLOCKED;MESSAGE:…". Keys come out in lower case. A backslash
 * before a separator makes it part of the text.
 */
export function parseKeyValueList(text: string | null | undefined): Record<string, KeyedValue> {
  const pairs: Record<string, KeyedValue> = Object.create(null);
  const guarded = (text ?? '').replaceAll('\\;', SEMICOLON).replaceAll('\\:', COLON);
  for (const piece of guarded.split(';')) {
    const [key = '', ...rest] = piece.split(':');
    if (rest.length) pairs[key.toLowerCase().trim()] = parseKeyValue(rest);
  }
  return pairs;
}

function parseKeyValue([first = '', second]: string[]): KeyedValue {
  if (second === undefined) return first.trim().replaceAll(COLON, ':').replaceAll(SEMICOLON, ';');
  return { [first.toLowerCase().trim()]: parseKeyValue([second]) };
}
