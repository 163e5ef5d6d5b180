import { fieldsOf, isRecord } from '../../../core/values/fieldReaders';
import type { ScreenNode } from '../../format/attributes';
import { takesAll } from '../../format/takesAll';
import flow from './flow.module.css';

/** The look of an element, or of a box around it, that takes as much of the free room as the element is meant to. */
export function roomOf(node: ScreenNode | undefined): string {
  const across = node?.width ? flow.sized : takesAll('width', node) ? flow.wide : '';
  return `${across} ${takesAll('height', node) ? flow.high : ''}`;
}

/**
 * The same for what puts its element somewhere, as high as that is: it takes more height only for a column that says how
 * its elements stand in it.
 */
export function roomAskedBy(node: ScreenNode | undefined): string {
  return spreads(node) ? roomOf(node) : '';
}

function spreads(node: unknown): boolean {
  if (!isRecord(node)) return false;
  if (node.type !== 'Column') return spreads(node.child);
  const { children, mainAxisAlignment } = node;
  return mainAxisAlignment !== undefined || (Array.isArray(children) && children.some(isShare));
}

/** Whether it holds a tile, a field, a line, a list, or a row whose elements stand apart: these need the whole width. */
export function spreadsAcross(node: unknown): boolean {
  if (!isRecord(node) || !takesAll('width', node)) return false;
  const { type, child, children, mainAxisAlignment, scrollDirection = 'vertical' } = node;
  const parts = [child, children].flat();
  // A text that may wrap keeps nothing apart at the end of its row.
  const others = fieldsOf(parts.at(-1)).type === 'Flexible' ? parts.slice(0, -1) : parts;
  if (type === 'Row' && (/^(space|end)/.test(String(mainAxisAlignment)) || others.some(isShare))) return true;
  // Lists that lie across are as wide as what they hold.
  const isAcross = type !== 'PageView' && scrollDirection !== 'vertical';
  return (FILL_THEIR_LINE.has(String(type)) && !isAcross) || parts.some(spreadsAcross);
}

const FILL_THEIR_LINE = new Set([
  ...['ListTile', 'Divider', 'Placeholder', 'ListView', 'GridView', 'PageView'],
  ...['TextField', 'DateTime', 'Dropdown', 'Segment', 'FormSlider', 'Range'],
  ...['WuruContactPicker', 'WuruChooseWallet'],
]);
const isShare = (node: unknown) => isRecord(node) && /^(Flexible|Expanded|Spacer)$/.test(String(node.type));
