import { type ReadonlySignal, signal } from '@preact/signals';
import type { CSSProperties } from 'preact';
import type { FormStore } from '../answers/FormStore';
import type { ScriptContext } from '../scripts/ScriptContext';

export interface Choice {
  isChosen(item: unknown): boolean;
  choose(item: unknown): void;
  readonly chosenLook: CSSProperties;
  readonly otherLook: CSSProperties;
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
  /** What the items within a selector choose. */
  readonly choice?: Choice;
  /** The codes of the pages that it lies in, the outermost first: a page may hold others as its parts. */
  readonly pages: readonly string[];
  /** How many pages are shown within themselves, all over the outermost one. */
  readonly copies: { count: number };
}

/** That of a page's outermost element. */
export function outermostPlace(context: ScriptContext): Place {
  return { context, builds: signal(0), pages: [context.data.page.code], copies: { count: 0 } };
}
