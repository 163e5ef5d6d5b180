import { pureBuiltins, sharedBuiltins } from '../builtins/sharedBuiltins';
import type { AsyncScriptInterpreter, Interpreter, ScriptInterpreter, ScriptNative } from './Interpreter';
import { Natives } from './Natives';
import { Variables } from './Variables';

let service = { isOver: false };

/**
 * For when another customer takes over: what scripts wait for at this moment never arrives, and none of their natives
 * does anything more. Interpreters made from now on serve the next one.
 */
export function endService(): void {
  service.isOver = true;
  service = { isOver: false };
}

/** An interpreter with the built-ins registered so far; later ones don't reach it. */
export function createInterpreter(): ScriptInterpreter {
  return interpreterOver(sharedBuiltins());
}

/** One that can't act on anything outside the script, for expressions of uncertain origin. */
export function createPureInterpreter(): ScriptInterpreter {
  return interpreterOver(pureBuiltins());
}

function interpreterOver(builtins: ReadonlyMap<string, ScriptNative>): ScriptInterpreter {
  const natives = new Natives(builtins);
  return { isAsync: false, variables: new Variables(), natives, life: { isOver: false, service } };
}

/** An asynchronous interpreter of its own, or one that shares another's variables and natives. */
export function createSubInterpreter(shared: Interpreter = createInterpreter()): AsyncScriptInterpreter {
  return { ...shared, isAsync: true };
}

/** Starts from what the interpreter knows now; what it assigns stays its own. */
export function forkAsyncInterpreter({ variables, natives, life }: Interpreter): AsyncScriptInterpreter {
  return { isAsync: true, variables: variables.copy(), natives: new Natives(natives), life };
}

/** The same for many interpreters: as nothing is copied for each, the one that they start from may no longer change. */
export function createInterpreterFrom({ variables, natives, life }: Interpreter): ScriptInterpreter {
  return { isAsync: false, variables: new Variables(variables), natives: new Natives(natives), life };
}

/** Asynchronous runs that still go round then end, as do those of the interpreters made from this one. */
export function stopInterpreter({ life }: Interpreter): void {
  life.isOver = true;
}

export function defineNative(interpreter: Interpreter, name: string, native: ScriptNative): void {
  interpreter.natives.set(name, native);
}

export function unregisterNative(interpreter: Interpreter, name: string): void {
  interpreter.natives.delete(name);
}
