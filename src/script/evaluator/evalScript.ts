import { parseScriptCached } from '../parser/parseScriptCached';
import { scriptHost } from '../scriptHost';
import type { AsyncScriptInterpreter, Interpreter, ScriptInterpreter } from './Interpreter';
import { visitNode } from './visitNode';

/** Values by the names under which a script finds them. */
export type ScriptVariables = Readonly<Record<string, unknown>> | Map<string, unknown>;

/**
 * Runs a script and gives its value. The variables stay in the interpreter, as if the script had assigned
 * them. Throws when the text does not parse.
 */
export function evalScript(
  interpreter: ScriptInterpreter,
  text: string,
  variables?: ScriptVariables | null,
  cache = true,
): unknown {
  const program = parseScriptCached(text, cache);
  assignAll(interpreter, variables);
  return visitNode(interpreter, program);
}

/** The same for an asynchronous interpreter, which waits for its natives. */
export async function runScript(
  interpreter: AsyncScriptInterpreter,
  text: string,
  variables?: ScriptVariables | null,
  cache = true,
): Promise<unknown> {
  try {
    const program = parseScriptCached(text, cache);
    assignAll(interpreter, variables);
    return await visitNode(interpreter, program);
  } catch (error) {
    await scriptHost.runFailed(interpreter, error);
    throw error;
  } finally {
    scriptHost.runEnded(interpreter);
  }
}

function assignAll(interpreter: Interpreter, variables: ScriptVariables | null | undefined): void {
  if (variables instanceof Map) {
    for (const [name, value] of variables) interpreter.variables.set(name, value);
  } else if (variables) {
    for (const name of Object.keys(variables)) interpreter.variables.set(name, variables[name]);
  }
}
