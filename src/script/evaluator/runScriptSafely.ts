import { parseScriptCached } from '../parser/parseScriptCached';
import { scriptHost } from '../scriptHost';
import { createInterpreter, createSubInterpreter, forkAsyncInterpreter } from './createInterpreter';
import { evalScript, runScript, type ScriptVariables } from './evalScript';
import type { AsyncScriptInterpreter, ScriptInterpreter } from './Interpreter';

/** The interpreters of a page, a list or a form. */
export interface InterpreterPair {
  readonly interpreter: ScriptInterpreter;
  readonly asyncInterpreter: AsyncScriptInterpreter;
}

/** Null, blank texts and texts ending with ">", such as markup, are never run. */
export function isSkippedScriptText(value: unknown): boolean {
  if (value === null || value === undefined) return true;
  return typeof value === 'string' && /^$|>$/.test(value.trim());
}

/** The script's value, null when it fails. Whatever is no script comes back unchanged. */
export function runScriptSafely(
  value: unknown,
  context?: InterpreterPair | null,
  variables?: ScriptVariables | null,
): unknown {
  if (!isScript(value)) return value;
  try {
    return evalScript(context?.interpreter ?? createInterpreter(), value, variables);
  } catch (error) {
    return logFailure(error);
  }
}

export async function runScriptSafelyAsync(
  value: unknown,
  context?: InterpreterPair | null,
  variables?: ScriptVariables | null,
): Promise<unknown> {
  if (!isScript(value)) return value;
  try {
    return await runScript(context?.asyncInterpreter ?? createSubInterpreter(), value, variables);
  } catch (error) {
    return logFailure(error);
  }
}

/**
 * Runs the script of an event. It sees the page's variables, but its own assignments stay with it. Settles at its end,
 * and never fails.
 */
export async function runWidgetScript(
  context: InterpreterPair,
  text: string | null | undefined,
  interpreter = forkAsyncInterpreter(context.asyncInterpreter),
): Promise<void> {
  if (typeof text !== 'string' || isSkippedScriptText(text)) return;
  await runScript(interpreter, text, null, false).catch(logFailure);
}

function isScript(value: unknown): value is string {
  if (typeof value !== 'string' || isSkippedScriptText(value)) return false;
  try {
    parseScriptCached(value);
    return true;
  } catch (error) {
    logFailure(error);
    return false;
  }
}

function logFailure(error: unknown): null {
  const trace = error instanceof Error ? error.stack : '';
  scriptHost.log(`Exec ex: ${error}, ${trace}`);
  return null;
}
