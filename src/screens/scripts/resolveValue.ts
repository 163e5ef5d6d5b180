import { debugLog } from '../../core/debugLog';
import { evalScript } from '../../script';
import { tellAuthor } from '../authors/tellAuthor';
import type { ScriptContext } from './ScriptContext';
import { interpolateText } from './translateText';

/**
 * What an attribute stands for: the value of an expression such as "${stateGet('total')}", the text behind a key such as
 * "%SCHOOL.TITLE", or itself.
 */
export function resolveValue(value: unknown, context: ScriptContext): unknown {
  if (typeof value !== 'string') return value;
  const text = value.trim();
  if (!text.startsWith('${')) return interpolateText(value, context.texts);
  try {
    const result = evalScript(context.interpreter, text.slice(2, -1));
    if (!(result instanceof Promise)) return result;
    // What an attribute shows can't wait for an answer.
    if (import.meta.env.DEV) tellAuthor(context.data.page.code, 'an attribute can’t wait for this', text);
    return null;
  } catch (error) {
    debugLog(`Failed to execute: ${value}`, error);
    return null;
  }
}
