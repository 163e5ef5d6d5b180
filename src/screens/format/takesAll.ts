import { isRecord } from '../../core/values/fieldReaders';
import type { ScreenNode } from './attributes';
import { kindOf } from './drawNode';

const known = new WeakMap<object, boolean>();

/** Whether an element takes all the width there is, for itself or for something that it holds. */
export function isWide(node: unknown): boolean {
  if (!isRecord(node)) return false;
  const answer = known.get(node) ?? look(node);
  known.set(node, answer);
  return answer;
}

function look(node: ScreenNode): boolean {
  const { width } = kindOf(node) ?? {};
  if (typeof width === 'function') return width(node);
  return width === 'held' ? holdsWide(node) : width !== 'own';
}

export function holdsWide({ child, children }: ScreenNode): boolean {
  return [child, ...(Array.isArray(children) ? children : [])].some(isWide);
}

/** For boxes that may be as wide as the page says. */
export function hasWidth({ width, size }: ScreenNode): boolean {
  return width !== undefined || (isRecord(size) && size.width !== undefined);
}
