import type { Scope } from './Scope';

/** A syntax node turned into a function: much faster than looking at the tree again in every round. */
export type Evaluate = (scope: Scope) => unknown;
