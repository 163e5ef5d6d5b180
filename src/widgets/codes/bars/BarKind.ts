import type { Widths } from './widths';

/** A kind of bar code. */
export interface BarKind {
  /** The text of the code whose first bar stands at that place; nothing when there is none of this kind. */
  read(widths: Widths, first: number): string | undefined;
  /** So many lines have to agree on it: more where the code holds nothing that proves it right. */
  lines: number;
}
