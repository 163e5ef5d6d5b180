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

/** The script's value; whatever is no script, or fails to run, comes back unchanged. */
export function runScriptSafely(
  value: unknown,
  context?: InterpreterPair | null,
  variables?: ScriptVariables | null,
): unknown {
  if (typeof value !== 'string' || isSkippedScriptText(value)) return value;
  try {
    return evalScript(context?.interpreter ?? createInterpreter(), value, variables);
  } catch (error) {
    logFailure(error);
    return value;
  }
}

export async function runScriptSafelyAsync(
  value: unknown,
  context?: InterpreterPair | null,
  variables?: ScriptVariables | null,
): Promise<unknown> {
  if (typeof value !== 'string' || isSkippedScriptText(value)) return value;
  try {
    return await runScript(context?.asyncInterpreter ?? createSubInterpreter(), value, variables);
  } catch (error) {
    logFailure(error);
    return value;
  }
}

/**
 * Starts the script of an event and doesn't wait for it. It sees the page's variables, but its own
 * assignments stay with it. A failure reaches the app as an unhandled rejection.
 */
export function runWidgetScript(context: InterpreterPair, text: string | null | undefined): void {
  if (typeof text !== 'string' || isSkippedScriptText(text)) return;
  void runScript(forkAsyncInterpreter(context.asyncInterpreter), text, null, false);
}

function logFailure(error: unknown): void {
  const trace = error instanceof Error ? error.stack : '';
  scriptHost.log(`Exec ex: ${error}, ${trace}`);
}
