import { pureBuiltins, sharedBuiltins } from '../builtins/sharedBuiltins';
import type { AsyncScriptInterpreter, Interpreter, ScriptInterpreter, ScriptNative } from './Interpreter';
import { Variables } from './Variables';

/** An interpreter with the built-ins registered so far; later ones don't reach it. */
export function createInterpreter(): ScriptInterpreter {
  return { isAsync: false, variables: new Variables(), natives: new Map(sharedBuiltins) };
}

/** One that can't act on anything outside the script, for expressions of uncertain origin. */
export function createPureInterpreter(): ScriptInterpreter {
  return { isAsync: false, variables: new Variables(), natives: new Map(pureBuiltins) };
}

/** An asynchronous interpreter of its own, or one that shares another's variables and natives. */
export function createSubInterpreter(shared: Interpreter = createInterpreter()): AsyncScriptInterpreter {
  const { variables, natives } = shared;
  return { isAsync: true, variables, natives };
}

/** Starts from what the interpreter knows now; what it assigns stays its own. */
export function forkAsyncInterpreter({ variables, natives }: Interpreter): AsyncScriptInterpreter {
  return { isAsync: true, variables: variables.copy(), natives: new Map(natives) };
}

export function defineNative(interpreter: Interpreter, name: string, native: ScriptNative): void {
  interpreter.natives.set(name, native);
}

export function unregisterNative(interpreter: Interpreter, name: string): void {
  interpreter.natives.delete(name);
}
