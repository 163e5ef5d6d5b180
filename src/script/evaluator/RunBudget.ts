/** The scripts are downloaded code: one that never ends must not freeze the phone. */
export class EndlessScriptError extends Error {
  override name = 'EndlessScriptError';

  constructor() {
    super('Script stopped: it does not come to an end');
  }
}

/** An asynchronous round takes some five times as long. */
const MOST_ROUNDS = { atOnce: 5_000_000, asynchronous: 1_000_000 };
const MOST_NESTED_RUNS = 50;

/** An error with its stack trace takes as long as this many rounds. */
const ROUNDS_PER_FAILURE = 50;

/** Counts the rounds of a run's loops and stops the run when there are too many. */
export class RunBudget {
  private roundsLeft: number;
  private nestedRuns = 0;

  constructor(kind: keyof typeof MOST_ROUNDS) {
    this.roundsLeft = MOST_ROUNDS[kind];
  }

  countRound(): void {
    this.spend(1);
  }

  /** What fails has the value null; only the error that stops the run goes on. */
  absorb(error: unknown): null {
    if (error instanceof EndlessScriptError) throw error;
    this.spend(ROUNDS_PER_FAILURE);
    return null;
  }

  /** A script that a native runs within this run. */
  countRun<Input, Result>(run: (input: Input) => Result, input: Input): Result {
    this.countRound();
    if (this.nestedRuns === MOST_NESTED_RUNS) throw new EndlessScriptError();
    this.nestedRuns++;
    try {
      return run(input);
    } finally {
      this.nestedRuns--;
    }
  }

  private spend(rounds: number): void {
    this.roundsLeft -= rounds;
    if (this.roundsLeft < 0) throw new EndlessScriptError();
  }
}
