import type { Natives } from './Natives';
import type { Variables } from './Variables';

/** The variables as they are at the place of a call, those of its blocks and loops included. */
export interface CallerScope {
  /** The same for all that is called in one run. */
  readonly run: object;
  set(name: string, value: unknown): void;
  /** For a run that closes its own page: its loops then go on until this says otherwise. */
  outlivePage(isOver: () => boolean): void;
}

/** A function of the host that scripts call by its name. */
export type ScriptNative = (args: unknown[], interpreter: Interpreter, caller: CallerScope) => unknown;

export interface Life {
  /** Their page has closed. */
  isOver: boolean;
  /** Shared by all that serve the same customer. */
  readonly service: { isOver: boolean };
}

interface InterpreterState {
  readonly variables: Variables;
  readonly natives: Natives;
  /** Shared by all interpreters that have been made from this one. */
  readonly life: Life;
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
