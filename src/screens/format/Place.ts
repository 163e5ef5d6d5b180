import { type ReadonlySignal, signal } from '@preact/signals';
import type { CSSProperties } from 'preact';
import type { FormStore } from '../answers/FormStore';
import type { ScriptContext } from '../scripts/ScriptContext';

/** Something that a selector offers. */
export interface Thing {
  readonly item: unknown;
  /** The lists that it came with, by their scripts. */
  readonly lists: readonly string[];
}

export interface Choice {
  isChosen(item: unknown): boolean;
  choose(thing: Thing): void;
  /** Returns what takes it out again. */
  offer(thing: Thing): () => void;
  /** While a list within it is loaded, for the first time or anew. Returns what ends that. */
  awaitList(list: string): () => void;
  /** Once all that it holds now is drawn. */
  listArrived(list: string): void;
}

/**
 * Where on a page an element stands. An element that gives what it holds another place makes that once, since a new one
 * draws everything in it anew.
 */
export interface Place {
  readonly context: ScriptContext;
  /**
   * Counts how often a reactive element around it has been built anew. What an element computes is computed again then,
   * and it is drawn again if something else came out.
   */
  readonly builds: ReadonlySignal<number>;
  readonly form?: FormStore;
  /** What the items within a selector choose, and how they look. */
  readonly choice?: Choice;
  readonly choiceLooks?: { readonly chosen: CSSProperties; readonly other: CSSProperties };
  /** The lists around it within its selector. Long ones that grow as they are scrolled don't count: they lose nothing. */
  readonly lists?: Thing['lists'];
  /** The codes of the pages that it lies in, the outermost first: a page may hold others as its parts. */
  readonly pages: readonly string[];
  /** How many pages are shown within themselves, all over the outermost one. */
  readonly copies: { count: number };
}

/** That of a page's outermost element. */
export function outermostPlace(context: ScriptContext): Place {
  return { context, builds: signal(0), pages: [context.data.page.code], copies: { count: 0 } };
}
