import { batch, signal } from '@preact/signals';
import { debugLog } from '../core/debugLog';
import { ApiError } from './ApiError';
import { isNetworkLost, noteAnswer, noteLoss } from './networkReturns';
import { closeListedCalls } from './openCalls';
import { reasonOf } from './reasonOf';

/** For a fetch that the customer has given up, such as at the PIN pad: what was there stays. */
export class GivenUp extends Error {}

/** Turns what went wrong into a text for the customer. */
export type Explain = (error: unknown) => string;

/**
 * Something that a page loads: on its way, here, or failed with a reason. What is here stays while it is loaded anew.
 * Whoever reads it while drawing is drawn again when it changes; `LoadedList` shows all of it.
 */
export class Loaded<T> {
  #value = signal<T | undefined>(undefined);
  #isLoading = signal(false);
  #problem = signal<string | undefined>(undefined);
  #isCutOff = false;
  /** For whoever counts how often it fails. */
  readonly #name = Symbol();
  #newest = 0;
  #askAgain = () => this.load();

  constructor(
    private readonly fetch: () => Promise<T>,
    private readonly explain: Explain = (error) => reasonOf(error, '', 'ERROR_WITH_EMOJI'),
    /** It may ask the customer for the PIN, or send one: only a tap tries it again. */
    private readonly needsPin = false,
  ) {}

  /** Nothing until the first answer. */
  get value(): T | undefined {
    return this.#value.value;
  }

  get isLoading(): boolean {
    return this.#isLoading.value;
  }

  /** Why the last attempt failed, for the customer. */
  get problem(): string | undefined {
    return this.#problem.value;
  }

  /** It failed for lack of a network, and may load by itself when there is one. */
  get awaitsNetwork(): boolean {
    return this.problem !== undefined && this.#isCutOff && !this.needsPin;
  }

  /** For the first time, once more, or after a failure. It never fails itself. */
  load(): Promise<void> {
    return this.ask(
      () => this.fetch(),
      (value) => this.take(value),
    );
  }

  /** After a failure: the same question once more. A long list stays as long as it was. */
  tryAgain(): Promise<void> {
    return this.#askAgain();
  }

  /** For what may no longer hold: nothing shows until the new answer is here. */
  loadAnew(): Promise<void> {
    this.forget();
    return this.load();
  }

  /** Shows what the customer has just changed. An answer that was asked for before comes too late. */
  hold(value: T): void {
    this.#end(undefined, value);
  }

  /** For an answer that turns out to be of no use, such as a file that can't be opened. */
  refuse(reason: unknown): void {
    this.#end(this.explain(reason), undefined);
  }

  /** As before the first load: for what belonged to a customer who has left. */
  forget(): void {
    this.#end(undefined, undefined);
  }

  /** What to do with the answer to `load`. */
  protected take(value: T): void {
    this.hold(value);
  }

  /** Only the answer to the newest question counts, whichever comes last. `take` has to `hold` something. */
  protected async ask<A>(fetch: () => Promise<A>, take: (answer: A) => void): Promise<void> {
    this.#askAgain = () => this.ask(fetch, take);
    const question = ++this.#newest;
    const isNewest = () => question === this.#newest;
    this.#isLoading.value = true;
    try {
      const answer = await fetch();
      noteAnswer(this.#name);
      closeListedCalls();
      if (isNewest()) take(answer);
    } catch (error) {
      debugLog('Something could not be loaded', error);
      if (!isNewest()) return;
      const [value, problem] = [this.#value.peek(), this.#problem.peek()];
      const hasBefore = value !== undefined || problem !== undefined;
      this.#isCutOff = error instanceof ApiError ? error.status === 0 : isNetworkLost();
      if (this.#isCutOff) noteLoss(this.#name);
      this.#end(error instanceof GivenUp && hasBefore ? problem : this.explain(error), value);
    }
  }

  #end(problem: string | undefined, value: T | undefined): void {
    this.#newest++;
    batch(() => {
      this.#value.value = value;
      this.#problem.value = problem;
      this.#isLoading.value = false;
    });
  }
}
