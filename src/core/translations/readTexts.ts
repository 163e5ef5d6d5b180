import { debugLog } from '../debugLog';
import { fieldsOf, isRecord } from '../values/fieldReaders';
import type { TextTree } from './translate';

/** The texts of a language, in whichever form an operator keeps them. Nothing when there are none in it. */
export async function readTexts(text: unknown): Promise<TextTree | undefined> {
  if (typeof text !== 'string') return undefined;
  try {
    const decoded = readJson(text) ?? (await import('./readOtherForms')).readOtherForms(text);
    return decoded && onlyTexts(decoded);
  } catch (error) {
    debugLog('A translation file can’t be read', error);
    return undefined;
  }
}

function readJson(text: string): Readonly<Record<string, unknown>> | undefined {
  try {
    const decoded: unknown = JSON.parse(text);
    return fieldsOf(decoded);
  } catch {
    // Then it has another form.
    return undefined;
  }
}

/** Leaves out what would hide a text without being one: null, an empty text, a number, a list. */
function onlyTexts(tree: Readonly<Record<string, unknown>>): TextTree {
  const texts: Record<string, string | TextTree> = {};
  for (const [name, value] of Object.entries(tree)) {
    if (isRecord(value)) texts[name] = onlyTexts(value);
    else if (typeof value === 'string' && value.trim()) texts[name] = value;
  }
  return texts;
}
