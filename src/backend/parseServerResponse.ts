import { translate } from '../core/translations/translate';
import { readRefusal } from './readRefusal';

interface Wording {
  /** Leaves out the back end's own words. */
  useRawText?: boolean;
  /** For when nothing is said to customers; else the text itself. */
  fallback?: string;
}

/** The text for the customer that a back-end message stands for: its code's translation, else its own words. */
export function parseServerResponse(
  prefix: string,
  text: string,
  { useRawText = false, fallback = text }: Wording = {},
): string {
  const { codes, words } = readRefusal(text);
  for (const code of codes) {
    const key = prefix ? `${prefix}.${code}` : code;
    const translation = translate(key);
    if (translation !== key) return translation;
  }
  return (!useRawText && words) || fallback;
}
