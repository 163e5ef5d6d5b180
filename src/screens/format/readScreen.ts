import { isRecord } from '../../core/values/fieldReaders';
import { tellAuthor } from '../authors/tellAuthor';
import type { MiniServiceRecord } from '../services/MiniServiceRecord';
import type { ScreenNode } from './attributes';

/** Far deeper than any page, and not yet too deep for the browser to draw. */
const DEEPEST = 200;

/** A page's elements; null when they can't be drawn. */
export function readScreen({ code, uiData }: MiniServiceRecord): ScreenNode | null {
  try {
    const screen: unknown = JSON.parse(uiData);
    if (!isRecord(screen)) throw new TypeError('The screen is no element');
    checkDepth(screen);
    return screen;
  } catch (error) {
    if (import.meta.env.DEV) tellAuthor(code, error);
    return null;
  }
}

function checkDepth(screen: ScreenNode): void {
  let level: unknown[] = [screen];
  for (let depth = 0; level.length > 0; depth++) {
    if (depth > DEEPEST) throw new RangeError('The elements lie too deep in each other');
    level = level.flatMap((part) => (typeof part === 'object' && part !== null ? Object.values(part) : []));
  }
}
