import type { CSSProperties } from 'preact';
import { cssLength } from '../../../widgets/cssLength';
import { alignment, color, insets, json, node, number, script, size } from '../../format/attributes';
import { drawNode } from '../../format/drawNode';
import { hasWidth, holdsWide } from '../../format/isWide';
import { kind } from '../../format/kind';
import { readLimits, readShape } from '../../format/looks';
import { Tappable } from '../Tappable';
import flow from './flow.module.css';
import { roomOf } from './roomOf';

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
        class={`${look} ${room}`}
        style={style}
        data-whole={!style.height && (alignment || !child) ? true : undefined}
      >
        {drawNode(child, place)}
      </Tappable>
    );
  },
  (node) => !hasWidth(node) && (Boolean(node.alignment) || !node.child || holdsWide(node)),
);
