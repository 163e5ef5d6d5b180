import type { AsyncScriptInterpreter } from './evaluator/Interpreter';
import type { CallNode, IdentifierNode, ProgramNode } from './parser/SyntaxNode';

/** Tells those who write scripts what is wrong with them. For the scripts themselves nothing changes. */
export interface ScriptCritic {
  read(text: string, program: ProgramNode): void;
  /** The text is no script. */
  refused(text: string, error: unknown): void;
  /** Something in a script has failed. Without an error it is a call of a function that doesn't exist. */
  failed(part: object, error?: unknown): void;
  /** A function takes its time, and its script doesn't wait: null stands for what it, or the name for it, gives. */
  notAwaited(part: CallNode | IdentifierNode): void;
  /** It reads a name that nothing has set. */
  missed(name: IdentifierNode): void;
}

/** What the scripts' room needs from the app around it. */
export interface ScriptHost {
  log(text: string): void;
  /** The time by which scripts go, in milliseconds. */
  now(): number;
  /** The language tag of the screen being shown, such as "fr-FR"; none before there is a screen. */
  locale(): string | undefined;
  /** Clears up after an asynchronous run that has ended with an error. Whoever waits for the run waits for this, too. */
  runFailed(interpreter: AsyncScriptInterpreter, error: unknown): Promise<void>;
  /** After each asynchronous run, whatever its end. */
  runEnded(interpreter: AsyncScriptInterpreter): void;
  critic?: ScriptCritic;
}

export const scriptHost: ScriptHost = {
  log: () => {},
  now: () => Date.now(),
  locale: () => undefined,
  runFailed: async () => {},
  runEnded: () => {},
};

export function connectScriptHost(host: Partial<ScriptHost>): void {
  Object.assign(scriptHost, host);
}
