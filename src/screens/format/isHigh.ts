import { isRecord } from '../../core/values/fieldReaders';

/** Those that are as high as the highest that they hold. */
const SIDE_BY_SIDE = new Set(['Row', 'Stack', 'IndexedStack']);
const known = new WeakMap<object, boolean>();

/** Whether an element takes all the height there is, for itself or for something that it holds. */
export function isHigh(node: unknown): boolean {
  if (!isRecord(node)) return false;
  const answer = known.get(node) ?? look(node);
  known.set(node, answer);
  return answer;
}

function look({ type, child, children, alignment, height, size, mainAxisSize }: Record<string, unknown>) {
  if (type === 'Column') return mainAxisSize !== 'min';
  if (SIDE_BY_SIDE.has(String(type))) return Array.isArray(children) && children.some(isHigh);
  if (height !== undefined || (isRecord(size) && size.height !== undefined)) return false;
  if (type === 'Container' && (alignment || !child)) return true;
  return type !== 'SingleChildScrollView' && isHigh(child);
}
