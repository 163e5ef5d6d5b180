import type { ReadonlySignal } from '@preact/signals';
import type { CSSProperties } from 'preact';
import type { FormStore } from '../forms/FormStore';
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
  /** How many pages lie around it that hold each other as fragments. */
  readonly fragments: number;
}
