import type { BarKind } from './BarKind';
import { barWidths } from './barWidths';
import { code39 } from './code39';
import { code128 } from './code128';
import { ean8, ean13 } from './ean';
import { itf } from './itf';
import type { Widths } from './widths';

const KINDS = [ean13, code128, ean8, code39, itf];

/** The code that a line crosses, from either side. */
export function readLine(shades: Float32Array): { text: string; kind: BarKind } | undefined {
  const widths = barWidths(shades);
  for (const way of [widths, [...widths].reverse()]) {
    const firstBar = way === widths || widths.length % 2 ? 1 : 2;
    for (let first = firstBar; first < way.length; first += 2) {
      if (!mayBegin(way, first)) continue;
      for (const kind of KINDS) {
        const text = kind.read(way, first);
        if (text) return { text, kind };
      }
    }
  }
  return undefined;
}

/** Told at a glance: nothing within a code is as wide as the quiet place before it. */
function mayBegin(widths: Widths, first: number): boolean {
  const before = widths[first - 1]!;
  return before > 2 * widths[first]! && widths.slice(first, first + 7).every((width) => width < before);
}
