import { debugLog } from '../../core/debugLog';
import { evalScript } from '../../script';
import type { ScriptContext } from './ScriptContext';
import { interpolateText } from './translateText';

/**
 * What an attribute stands for: the value of an expression such as "${stateGet('total')}", the text behind a key such as
 * "%SCHOOL.TITLE", or itself.
 */
export function resolveValue(value: unknown, context: ScriptContext): unknown {
  if (typeof value !== 'string') return value;
  const text = value.trim();
  const isExpression = text.startsWith('${');
  try {
    if (!isExpression) return interpolateText(value, context.texts);
    return evalScript(context.interpreter, text.slice(2, -1));
  } catch (error) {
    debugLog(`Failed to execute: ${value}`, error);
    return isExpression ? null : value;
  }
}
