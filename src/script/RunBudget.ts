import type { Interpreter, ScriptNative } from './evaluator/Interpreter';
import { ScriptError } from './ScriptError';

/** The scripts are downloaded code: one that never ends must not freeze the phone. */
export class EndlessScriptError extends Error {
  override name = 'EndlessScriptError';

  constructor() {
    super('Script stopped: it does not come to an end');
  }
}

/** An asynchronous round takes some five times as long. */
const MOST_ROUNDS = { atOnce: 5_000_000, asynchronous: 2_000_000 };
const MOST_NESTED_RUNS = 50;

/** Some rounds and natives are slow ones. Phones offer to close an app that hangs for longer than this. */
const MOST_MILLISECONDS = 4000;
const ROUNDS_BETWEEN_LOOKS = 100;

/** An error with its stack trace takes as long as this many rounds. */
const ROUNDS_PER_FAILURE = 50;

/** Room for a file of 20 MB in base64; a text that is doubled in a loop soon exceeds it. */
export const LONGEST_TEXT = 30_000_000;
const CHARACTERS_PER_ROUND = 100;

/** The run that is computing at this moment. What its natives do, scripts of theirs included, is part of it. */
let running: RunBudget | null = null;

export function runningBudget(): RunBudget | null {
  return running;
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
  private busySince = 0;
  private nestedRuns = 0;

  constructor(private readonly kind: keyof typeof MOST_ROUNDS) {
    this.roundsLeft = MOST_ROUNDS[kind];
    this.roundsAtNextLook = this.roundsLeft - ROUNDS_BETWEEN_LOOKS;
  }

  countRounds(rounds = 1): void {
    this.roundsLeft -= rounds;
    if (this.roundsLeft < this.roundsAtNextLook) this.lookAtClock();
  }

  /** A script may hold on to all the texts that it makes. */
  countText<Value>(value: Value): Value {
    if (typeof value !== 'string') return value;
    if (value.length > LONGEST_TEXT) throw new ScriptError('Text too long');
    this.countRounds(value.length / CHARACTERS_PER_ROUND);
    return value;
  }

  /** What fails has the value null; only the error that stops the run goes on. */
  absorb(error: unknown): null {
    if (error instanceof EndlessScriptError) throw error;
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

  call(native: ScriptNative, args: unknown[], interpreter: Interpreter): unknown {
    const outer = running;
    running = this;
    try {
      const result = native(args, interpreter);
      this.lookAtClock();
      return result;
    } finally {
      running = outer;
    }
  }

  private lookAtClock(): void {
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
