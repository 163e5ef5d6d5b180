import { signal } from '@preact/signals';
import type { FieldStore } from '../../answers/FieldStore';
import type { Choice, Thing } from '../../format/Place';
import { isSameAnswer } from '../isSameAnswer';

interface Settings {
  multiple: boolean;
  canUnselect: boolean;
  /** The lists that chosen things came with, by the names of their fields. */
  origins?: Map<string, Thing['lists']>;
}

/**
 * What is chosen out of a selector. Where that is one thing, and it came with a list, it counts only while that list is
 * there and has it: nobody shall pay for a time that another day doesn't have.
 */
export class SelectedThings implements Choice {
  readonly #offered = new Set<Thing>();
  /** Lists that are being loaded. */
  readonly #awaited = signal<readonly string[]>([]);
  /** Tapped in such a list: it is chosen once the new list is there, if that has it, too. */
  readonly #wanted = signal<Thing | null>(null);
  readonly #origins: Map<string, Thing['lists']>;

  constructor(
    private readonly field: FieldStore,
    private readonly settings: Settings,
  ) {
    this.#origins = settings.origins ?? new Map();
    field.counts = () => this.#counts;
  }

  isChosen(item: unknown): boolean {
    const wanted = this.#wanted.value;
    return listOf(wanted ? wanted.item : this.field.value.value).some((chosen) => isSameAnswer(chosen, item));
  }

  choose(thing: Thing): void {
    const { item, lists } = thing;
    const isChosen = this.isChosen(item);
    if (this.settings.multiple) {
      const chosen = listOf(this.field.value.peek());
      // A new list each time: nobody would notice a change within the old one.
      this.field.change(isChosen ? chosen.filter((other) => !isSameAnswer(other, item)) : [...chosen, item]);
      return;
    }
    const isTakenBack = isChosen && this.settings.canUnselect;
    const hasToWait = !isTakenBack && this.#isAwaited(lists);
    this.#wanted.value = hasToWait ? thing : null;
    if (!hasToWait) this.field.change(isTakenBack ? null : item);
  }

  offer(thing: Thing): () => void {
    this.#offered.add(thing);
    return () => {
      this.#offered.delete(thing);
      if (isSameAnswer(thing.item, this.#answer)) this.#origins.set(this.field.name, thing.lists);
    };
  }

  awaitList(list: string): () => void {
    this.#awaited.value = [...this.#awaited.peek(), list];
    return () => {
      const left = [...this.#awaited.peek()];
      left.splice(left.indexOf(list), 1);
      this.#awaited.value = left;
    };
  }

  listArrived(list: string): void {
    const wanted = this.#wanted.peek();
    if (wanted && !this.#isAwaited(wanted.lists)) {
      this.#wanted.value = null;
      if (this.#placesOf(wanted.item).length) this.field.change(wanted.item);
    }
    const isGone = this.#answer !== null && !this.#placesOf(this.#answer).length;
    if (isGone && this.#origin.includes(list) && !this.#isAwaited(this.#origin)) this.field.change(null);
  }

  get #answer(): unknown {
    return this.settings.multiple ? null : this.field.value.peek();
  }

  /** Where the answer stood when it was last on the page. */
  get #origin(): Thing['lists'] {
    return this.#origins.get(this.field.name) ?? [];
  }

  get #counts(): boolean {
    if (this.#wanted.value) return false;
    if (this.#answer === null) return true;
    const places = this.#placesOf(this.#answer);
    return (places.length ? places : [this.#origin]).some((lists) => !this.#isAwaited(lists));
  }

  #placesOf(item: unknown): Thing['lists'][] {
    return [...this.#offered].filter((thing) => isSameAnswer(thing.item, item)).map(({ lists }) => lists);
  }

  #isAwaited(lists: Thing['lists']): boolean {
    return lists.some((list) => this.#awaited.value.includes(list));
  }
}

export function listOf(given: unknown): unknown[] {
  if (Array.isArray(given)) return given;
  return given === null || given === undefined ? [] : [given];
}
