import { isRecord } from '../../core/values/fieldReaders';
import type { ScreenNode } from './attributes';
import { kindOf } from './drawNode';

export type Side = 'width' | 'height';

/** Those that say nothing else are as wide as the page, and as high as what they hold. */
const USUAL = { width: 'all', height: 'held' };
const known = { width: new WeakMap<object, boolean>(), height: new WeakMap<object, boolean>() };

/** Whether an element takes all the width, or the height, there is, for itself or for something that it holds. */
export function takesAll(side: Side, node: unknown): boolean {
  if (!isRecord(node)) return false;
  const answer = known[side].get(node) ?? look(side, node);
  known[side].set(node, answer);
  return answer;
}

function look(side: Side, node: ScreenNode): boolean {
  const room = kindOf(node)?.[side] ?? USUAL[side];
  if (typeof room === 'function') return room(node);
  return room === 'held' ? holdsSuch(side, node) : room === 'all';
}

export function holdsSuch(side: Side, { child, children }: ScreenNode): boolean {
  return takesAll(side, child) || (Array.isArray(children) && children.some((each) => takesAll(side, each)));
}

/** For boxes that may be as wide and as high as the page says. */
export function isGiven(side: Side, node: ScreenNode): boolean {
  return node[side] !== undefined || (isRecord(node.size) && node.size[side] !== undefined);
}

export const heldUnlessGiven = (side: Side) => (node: ScreenNode) =>
  !isGiven(side, node) && holdsSuch(side, node);
