import { partsOf } from '../../../core/values/fieldReaders';
import { cssLength } from '../../../widgets/cssLength';
import { alignment, boolean, node, nodes, number, oneOf, or, required, text } from '../../format/attributes';
import { drawNode, drawNodes } from '../../format/drawNode';
import { kind } from '../../format/kind';
import { heldUnlessGiven, takesAll } from '../../format/takesAll';
import flow from './flow.module.css';
import styles from './layers.module.css';
import { roomOf } from './roomOf';

const CORNER = { justifyContent: 'start', alignItems: 'start' };

/** Elements that lie upon each other. */
export const Stack = kind(
  { alignment: or(alignment, CORNER), children: required(nodes) },
  ({ alignment, children }, place) => (
    <div
      class={`${styles.stack} ${roomOf({ type: 'Stack', children })}`}
      style={{ justifyItems: alignment.justifyContent, alignItems: alignment.alignItems }}
    >
      {drawNodes(children, place)}
    </div>
  ),
  ({ children }) => isStackWide(children),
);

/** An element of a stack at some distance from its edges. */
export const Positioned = kind(
  { left: number, top: number, right: number, bottom: number, width: number, height: number, child: node },
  ({ child, ...sides }, place) => {
    const lengths = Object.entries(sides).map(([side, length]) => [side, cssLength(length)]);
    return (
      <div class={styles.positioned} style={Object.fromEntries(lengths)}>
        {drawNode(child, place)}
      </div>
    );
  },
  'all',
  heldUnlessGiven('height'),
);

/** One of several; what has been typed in the others stays. */
export const IndexedStack = kind(
  { index: or(number, 0), children: required(nodes) },
  ({ index, children }, place) => (
    <div class={roomOf({ type: 'IndexedStack', children })}>
      {drawNodes(children, place).map((child, position) => (
        <div key={position} hidden={position !== index}>
          {child}
        </div>
      ))}
    </div>
  ),
  'held',
);

/** Not shown, but there for the page's scripts. */
export const Offstage = kind(
  { offstage: or(boolean, true), child: node },
  ({ offstage, child }, place) => (
    <div class={roomOf(child)} hidden={offstage}>
      {drawNode(child, place)}
    </div>
  ),
  'held',
);

/** Those at a fixed place within it don't count; where there are no others, it takes all there is. */
function isStackWide(children: unknown): boolean {
  const others = partsOf(children, (child) => child).filter(({ type }) => type !== 'Positioned');
  return others.length === 0 || others.some((each) => takesAll('width', each));
}

/** Elements in lines, as many as each has room for. */
export const Wrap = kind(
  {
    children: required(nodes),
    spacing: or(number, 0),
    runSpacing: or(number, 0),
    alignment: oneOf({ center: 'center', end: 'flex-end', spaceBetween: 'space-between' } as const),
  },
  ({ children, spacing, runSpacing, alignment }, place) => (
    <div
      class={`${styles.lines} ${flow.wide}`}
      style={{ gap: `${runSpacing}px ${spacing}px`, justifyContent: alignment }}
    >
      {drawNodes(children, place)}
    </div>
  ),
  'all',
  'own',
);

/** Elements as wide as the page, one at a time: the customer swipes from one to the next. */
export const PageView = kind(
  { children: required(nodes), scrollDirection: or(text, 'horizontal') },
  ({ children, scrollDirection }, place) => (
    <div class={`${scrollDirection === 'vertical' ? '' : styles.pages} ${flow.wide}`}>
      {drawNodes(children, place)}
    </div>
  ),
  'all',
  'own',
);
