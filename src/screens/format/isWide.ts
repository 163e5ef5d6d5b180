import { isRecord } from '../../core/values/fieldReaders';
import { kindOf } from './drawNode';

/** Those that are as wide as what they hold. */
const WRAPPERS = new Set([
  ...['Column', 'Container', 'Card', 'Flexible', 'Stated', 'Controller', 'Interval', 'VisibilityControl'],
  ...['DelayedView', 'Selector', 'SelectorItem', 'ElevatedButton', 'OutlinedButton', 'TextButton'],
  ...['Padding', 'SafeArea', 'Expanded', 'Opacity', 'ClipRRect', 'LimitedBox', 'RotatedBox'],
  ...['IndexedStack', 'Offstage', 'Baseline', 'FittedBox', 'OverflowBox', 'ExpandedSizedBox'],
  ...['SizedView', 'SizedBox'],
]);
/** Those of them that may have a width of their own. */
const SIZED = new Set(['Container', 'SizedView', 'SizedBox']);
const known = new WeakMap<object, boolean>();

/** Whether an element takes all the width there is, for itself or for something that it holds. */
export function isWide(node: unknown): boolean {
  if (!isRecord(node)) return false;
  const answer = known.get(node) ?? look(node);
  known.set(node, answer);
  return answer;
}

/** Those at a fixed place within it don't count; where there are no others, it takes all there is. */
export function isStackWide(children: readonly unknown[]): boolean {
  const others = children.filter((child) => !isRecord(child) || child.type !== 'Positioned');
  return others.length === 0 || others.some(isWide);
}

function look(node: Readonly<Record<string, unknown>>): boolean {
  const { type, child, children, alignment, width, size, mainAxisSize } = node;
  if (kindOf(node)?.width === 'own') return false;
  if (type === 'Row') return mainAxisSize !== 'min';
  if (type === 'Stack') return isStackWide(Array.isArray(children) ? children : []);
  if (SIZED.has(String(type))) {
    if (width !== undefined || (isRecord(size) && size.width !== undefined)) return false;
    if (type === 'Container' && (alignment || !child)) return true;
  }
  if (!WRAPPERS.has(String(type))) return true;
  return [child, ...(Array.isArray(children) ? children : [])].some(isWide);
}
