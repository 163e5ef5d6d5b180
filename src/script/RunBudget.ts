import type { ScriptNative } from './evaluator/Interpreter';
import type { Scope } from './evaluator/Scope';
import { ScriptError } from './ScriptError';
import { scriptHost } from './scriptHost';

/** Ends a run, whatever the script does about errors. */
export class StoppedScriptError extends Error {
  override name = 'StoppedScriptError';

  constructor(reason = 'its page has closed') {
    super(`Script stopped: ${reason}`);
  }
}

/** The scripts are downloaded code: one that never ends must not freeze the phone. */
export class EndlessScriptError extends StoppedScriptError {
  override name = 'EndlessScriptError';

  constructor() {
    super('it does not come to an end');
  }
}

/** An asynchronous round takes some five times as long. */
const MOST_ROUNDS = { atOnce: 5_000_000, asynchronous: 2_000_000 };
const MOST_NESTED_RUNS = 50;

/** Some rounds and natives are slow ones. Phones offer to close an app that hangs for longer than this. */
const MOST_MILLISECONDS = 4000;
const ROUNDS_BETWEEN_LOOKS = 100;
const STATEMENTS_BETWEEN_LOOKS = 1000;

/** An error with its stack trace takes as long as this many rounds. */
const ROUNDS_PER_FAILURE = 50;

/** Room for a file of 20 MB in base64; a text that is doubled in a loop soon exceeds it. */
export const LONGEST_TEXT = 30_000_000;
const CHARACTERS_PER_ROUND = 100;

/** The run that is computing at this moment. What its natives do, scripts of theirs included, is part of it. */
let running: RunBudget | null = null;

/** That of the run which starts this one, so that scripts which start each other without end are stopped together. */
export function budgetAtOnce(): RunBudget {
  return running ?? new RunBudget('atOnce');
}

export function asynchronousBudget(): RunBudget {
  return running?.goOnAsynchronously() ?? new RunBudget('asynchronous');
}

/** For natives that may take long by themselves: what they do counts like rounds of the script that calls. */
export function countWork(rounds = 1): void {
  running?.countRounds(rounds);
}

export function countText<Value>(value: Value): Value {
  return running ? running.countText(value) : value;
}

/** What a run may take of the phone's time and memory, counted in rounds of its loops. */
export class RunBudget {
  private roundsLeft: number;
  private roundsAtNextLook: number;
  private statementsUntilLook = STATEMENTS_BETWEEN_LOOKS;
  private busySince = 0;
  private nestedRuns = 0;
  /** Of a run that has closed its page itself; any other is over with that page. */
  isOver: (() => boolean) | undefined;

  constructor(private kind: keyof typeof MOST_ROUNDS) {
    this.roundsLeft = MOST_ROUNDS[kind];
    this.roundsAtNextLook = this.roundsLeft - ROUNDS_BETWEEN_LOOKS;
  }

  countRounds(rounds = 1): void {
    this.roundsLeft -= rounds;
    if (this.roundsLeft < this.roundsAtNextLook) this.lookAtClock();
  }

  /** They are free, but a long row of them takes its time. */
  countStatements(statements: number): void {
    this.statementsUntilLook -= statements;
    if (this.statementsUntilLook < 0) this.lookAtClock();
  }

  /** A script may hold on to all the texts that it makes. */
  countText<Value>(value: Value): Value {
    if (typeof value === 'string') this.countLetters(value, 0);
    return value;
  }

  /** A text made of others costs what is added to the longest of them: the browser doesn't copy that one. */
  countJoined<Value>(value: Value, left: unknown, right: unknown): Value {
    if (typeof value === 'string') this.countLetters(value, Math.max(lettersOf(left), lettersOf(right)));
    return value;
  }

  /** The part of a script that fails has the value null; only an error that stops the run goes on. */
  absorb(error: unknown, part: object): null {
    if (error instanceof StoppedScriptError) throw error;
    scriptHost.critic?.failed(part, error);
    this.countRounds(ROUNDS_PER_FAILURE);
    return null;
  }

  /** Runs a script: the run's own, or one that a native starts within it. */
  run<Input, Result>(evaluate: (input: Input) => Result, input: Input): Result {
    this.countRounds();
    if (this.nestedRuns === MOST_NESTED_RUNS) throw new EndlessScriptError();
    const outer = running;
    running = this;
    this.nestedRuns++;
    try {
      return evaluate(input);
    } finally {
      this.nestedRuns--;
      running = outer;
    }
  }

  call(native: ScriptNative, args: unknown[], scope: Scope): unknown {
    refuseForOthers(scope);
    const outer = running;
    running = this;
    try {
      const result = native(args, scope.interpreter, scope);
      this.lookAtClock();
      return result;
    } finally {
      running = outer;
    }
  }

  goOnAsynchronously(): this {
    if (this.kind === 'atOnce') {
      this.kind = 'asynchronous';
      this.roundsLeft = Math.min(this.roundsLeft, MOST_ROUNDS.asynchronous);
      if (this.busySince) this.startClock(this.busySince);
    }
    return this;
  }

  private countLetters(text: string, known: number): void {
    if (text.length > LONGEST_TEXT) throw new ScriptError('Text too long');
    this.countRounds((text.length - known) / CHARACTERS_PER_ROUND);
  }

  private lookAtClock(): void {
    this.statementsUntilLook = STATEMENTS_BETWEEN_LOOKS;
    this.roundsAtNextLook = Math.max(0, this.roundsLeft - ROUNDS_BETWEEN_LOOKS);
    const now = performance.now();
    if (this.busySince === 0) this.startClock(now);
    if (this.roundsLeft < 0 || now - this.busySince > MOST_MILLISECONDS) throw new EndlessScriptError();
  }

  /** An asynchronous run may wait for minutes: the phone hangs only while no timer gets its turn. */
  private startClock(now: number): void {
    this.busySince = now;
    if (this.kind === 'asynchronous') setTimeout(() => (this.busySince = 0));
  }
}

/** A script must not go on in the name of whoever has signed in meanwhile. */
export function refuseForOthers({ interpreter }: Scope): void {
  if (interpreter.life.service.isOver) throw new StoppedScriptError('its customer has gone');
}

function lettersOf(value: unknown): number {
  return typeof value === 'string' ? value.length : 0;
}
