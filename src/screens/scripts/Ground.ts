import { untracked } from '@preact/signals';
import type { Navigator } from '../../core/navigation/Navigator';
import { backOrHome, isInSight, leavePage } from '../../core/navigation/navigation';
import type { StackEntry } from '../../core/navigation/PageStack';
import { whenTrue } from '../../core/whenTrue';
import type { Interpreter } from '../../script';

/** What came to light when a script closed a page: whatever waits for that script goes on from there. */
const nextOf = new WeakMap<object, StackEntry>();
/** Whose the wait cards and pages are that scripts have laid over theirs. */
const coverOf = new WeakMap<object, Ground>();

/**
 * What the scripts of a page stand on. While they wait for an answer the customer may have gone on: what they open or
 * close then waits until their page is in front again, and is dropped once the customer has left it.
 */
export class Ground {
  readonly #layer: object;

  constructor(
    private readonly navigator: Navigator,
    private start: StackEntry,
  ) {
    this.#layer = start.handle;
  }

  /** What scripts have laid over their page is a part of it. */
  get page(): Ground {
    return coverOf.get(this.#layer)?.page ?? this;
  }

  get #entry(): StackEntry {
    for (let next = nextOf.get(this.start.handle); next; next = nextOf.get(next.handle)) this.start = next;
    return this.start;
  }

  get isInFront(): boolean {
    return untracked(() => this.#isInFront());
  }

  get isLeft(): boolean {
    return !this.#entry.handle.isOpen;
  }

  /** The customer has neither gone back nor on to another page. Sheets and dialogs still belong to this one. */
  get isInSight(): boolean {
    return isInSight(this.#entry.handle);
  }

  /** Runs what shows something or leads somewhere, at once if possible. Gives null when the customer has left. */
  act<T>(run: () => T): T | Promise<Awaited<T> | null> {
    return this.isInFront ? run() : this.#actLater(run);
  }

  cover(layer: object): void {
    coverOf.set(layer, this);
  }

  /** "Back", as scripts mean it. From what comes to light they may still lead on. */
  async leave(): Promise<void> {
    const isGone = backOrHome();
    this.#follow();
    await isGone;
    this.#follow();
  }

  /** Waits for a page to open, not for its end: the customer may stay there for long. */
  async leadTo(page: Promise<unknown>): Promise<null> {
    await Promise.race([page, whenTrue(() => !this.#isInFront())]);
    return null;
  }

  /** For a customer who wants to get away from them. */
  abandon(): void {
    leavePage(this.#entry.handle);
  }

  #isInFront(): boolean {
    const entries = this.navigator.entries.value;
    const { id } = this.#entry;
    const place = entries.findIndex((entry) => entry.id === id);
    // What its own scripts have laid over it doesn't stand in their way.
    return place >= 0 && entries.slice(place + 1).every(({ handle }) => coverOf.get(handle) === this);
  }

  async #actLater<T>(run: () => T): Promise<Awaited<T> | null> {
    await whenTrue(() => this.#isInFront() || this.isLeft);
    return this.isLeft ? null : await run();
  }

  #follow(): void {
    const top = this.navigator.entries.peek().at(-1);
    if (top?.handle.isOpen && !this.#entry.handle.isOpen) nextOf.set(this.#entry.handle, top);
  }
}

/** By what all interpreters of a page share. */
const grounds = new WeakMap<object, Ground>();

export function layGround({ life }: Interpreter, ground: Ground): void {
  grounds.set(life, ground);
}

export function groundOf({ life }: Interpreter): Ground | undefined {
  return grounds.get(life);
}
