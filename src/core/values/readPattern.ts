import { debugLog } from '../debugLog';

/** The pattern that a text from outside spells; nothing when it spells none. */
export function readPattern(text: string | null | undefined): RegExp | undefined {
  if (!text) return undefined;
  try {
    return new RegExp(text);
  } catch (error) {
    debugLog('The operator has sent a broken pattern', error);
    return undefined;
  }
}
