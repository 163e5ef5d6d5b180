import type { CSSProperties } from 'preact';
import { cssLength } from '../../../widgets/cssLength';
import {
  alignment,
  color,
  insets,
  json,
  node,
  number,
  type ScreenNode,
  script,
  size,
} from '../../format/attributes';
import { drawNode } from '../../format/drawNode';
import { kind } from '../../format/kind';
import { labelsOn, readLimits, readShape } from '../../format/looks';
import { holdsSuch, isGiven, type Side } from '../../format/takesAll';
import { Tappable } from '../Tappable';
import flow from './flow.module.css';
import { roomOf, spreadsAcross } from './roomOf';

/** A box that can be coloured, sized and tapped. */
export const Container = kind(
  {
    alignment,
    color,
    constraints: json,
    margin: insets,
    padding: insets,
    child: node,
    click_event: script,
    size,
    width: number,
    height: number,
    shape: json,
  },
  (
    { alignment, color, constraints, margin, padding, child, click_event, size, width, height, shape },
    place,
  ) => {
    const style: CSSProperties = {
      ...(alignment && { display: 'flex', ...alignment }),
      ...readLimits(constraints),
      ...readShape(shape, { width: 1, color: 'var(--color-surface)' }),
      background: color,
      ...labelsOn(color),
      margin,
      padding,
      width: size.width ?? cssLength(width),
      height: size.height ?? cssLength(height),
    };
    const look = style.height ? flow.filled : style.maxHeight ? flow.limited : flow.box;
    const room = roomOf({ type: 'Container', alignment, child, width: style.width, height: style.height });
    return (
      <Tappable
        context={place.context}
        script={click_event}
        class={`${look} ${room} ${alignment && spreadsAcross(child) ? flow.spread : ''}`}
        style={style}
        data-whole={!style.height && (alignment || !child) ? true : undefined}
      >
        {drawNode(child, place)}
      </Tappable>
    );
  },
  fills('width'),
  fills('height'),
);

/** An empty box takes all there is, as does one that has to put something in some place. */
function fills(side: Side) {
  return (node: ScreenNode) =>
    !isGiven(side, node) && (Boolean(node.alignment) || !node.child || holdsSuch(side, node));
}
