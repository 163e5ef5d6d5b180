import { boolean, color, insets, json, node, number, required, text } from '../../format/attributes';
import { drawNode } from '../../format/drawNode';
import { kind } from '../../format/kind';
import { labelsOn, readShape } from '../../format/looks';
import { shadowOf } from '../../format/shadowOf';
import styles from './Card.module.css';
import flow from './flow.module.css';
import { roomOf } from './roomOf';

export const Card = kind(
  {
    color,
    shadowColor: color,
    elevation: number,
    borderOnForeground: required(boolean),
    semanticContainer: required(boolean),
    margin: insets,
    clipBehavior: text,
    child: node,
    shape: json,
  },
  ({ color, shadowColor, elevation, margin, clipBehavior, child, shape }, place) => (
    <div
      class={`${flow.box} ${styles.card} ${roomOf(child)}`}
      style={{
        background: color,
        ...labelsOn(color),
        margin,
        overflow: clipBehavior === 'none' ? 'visible' : undefined,
        boxShadow: shadowOf(elevation, shadowColor),
        ...readShape(shape, { width: 0 }),
      }}
    >
      {drawNode(child, place)}
    </div>
  ),
  'held',
);
