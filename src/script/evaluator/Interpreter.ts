import type { Variables } from './Variables';

/** A function of the host that scripts call by its name. */
export type ScriptNative = (args: unknown[], interpreter: Interpreter) => unknown;

interface InterpreterState {
  readonly variables: Variables;
  readonly natives: Map<string, ScriptNative>;
}

/** Gives values at once: for attributes, conditions and rules. */
export interface ScriptInterpreter extends InterpreterState {
  readonly isAsync: false;
}

/** Waits for what its natives do: for event handlers and actions. */
export interface AsyncScriptInterpreter extends InterpreterState {
  readonly isAsync: true;
}

export type Interpreter = ScriptInterpreter | AsyncScriptInterpreter;
