import { translate } from '../core/translations/translate';
import { parseKeyValueList } from '../core/values/parseKeyValueList';

/** The text for the customer that a back-end message stands for: its code's translation, else its message part, else itself. */
export function parseServerResponse(
  prefix: string,
  text: string,
  { useRawText = false }: { useRawText?: boolean } = {},
): string {
  const { code } = parseKeyValueList(text);
  if (typeof code !== 'string') return text;
  const key = prefix ? `${prefix}.${code}` : code;
  const translation = translate(key);
  if (translation !== key) return translation;
  return (!useRawText && messagePart(text)) || text;
}

/**
 * "CODE:SPENT;MESSAGE:…" or "CODE:00359;…". Read on its own: as one pair among others, "Available from 10:30" would lose
 * all but its last piece.
 */
function messagePart(text: string): string | undefined {
  const [, named] = [...text.matchAll(/(?:^|;)\s*message\s*:((?:\\.|[^;\\])*)/gi)].at(-1) ?? [];
  const [, last] = /;(?!\s*\w+:)((?:\\.|[^;\\])*)$/.exec(text) ?? [];
  return (named ?? last)?.replace(/\\([;:])/g, '$1').trim();
}
