import { countWork } from '../RunBudget';
import { ScriptError } from '../ScriptError';

/** One step of a pattern: it moves the search on, or answers false where the text doesn't fit. */
export type Step = (search: Search) => boolean;

/** Where to try another way: the next step, the position, and how many notes had been changed by then. */
interface Choice {
  readonly step: number;
  readonly position: number;
  readonly changes: number;
}

/** Some 200 MB, and far more than any text needs. */
const MOST_CHOICES = 2_000_000;

/**
 * A search for one match, step by step. What is still to be tried stands in a list, not in calls within calls: a
 * pattern may go round more often than the browser can nest them.
 */
export class Search {
  /** The step to take next. */
  next = 0;
  private readonly notes: number[] = [];
  private readonly changes: { place: number; before: number | undefined }[] = [];
  private readonly choices: Choice[] = [];

  constructor(
    readonly text: string,
    private readonly steps: readonly Step[],
    public position: number,
  ) {}

  /** Takes the steps from there to the end of the pattern, or of the part that looks ahead or behind. */
  run(from = 0): boolean {
    const outerChoices = this.choices.length;
    this.next = from;
    while (this.next < this.steps.length) {
      countWork(0.5);
      const step = this.steps[this.next++]!;
      if (!step(this) && !this.tryAnotherWay(outerChoices)) return false;
    }
    this.choices.length = outerChoices;
    return true;
  }

  /** Remembers that the match may also go on with another step from here. */
  mayAlsoTake(step: number, position = this.position): void {
    if (this.choices.length === MOST_CHOICES) throw new ScriptError('The search takes too much memory');
    this.choices.push({ step, position, changes: this.changes.length });
  }

  note(place: number): number | undefined {
    return this.notes[place];
  }

  write(place: number, value: number | undefined): void {
    this.changes.push({ place, before: this.notes[place] });
    this.notes[place] = value as number;
  }

  /** Tries a part on its own. What it has noted is kept only if it was wanted. */
  look(from: number, isWanted: boolean): boolean {
    const { next, position } = this;
    const changes = this.changes.length;
    const isFound = this.run(from);
    if (!isFound || !isWanted) this.undo(changes);
    this.next = next;
    this.position = position;
    return isFound;
  }

  private tryAnotherWay(outerChoices: number): boolean {
    if (this.choices.length === outerChoices) return false;
    const { step, position, changes } = this.choices.pop()!;
    this.undo(changes);
    this.next = step;
    this.position = position;
    return true;
  }

  private undo(until: number): void {
    while (this.changes.length > until) {
      const { place, before } = this.changes.pop()!;
      this.notes[place] = before as number;
    }
  }
}
