import { node, number, or, required } from '../../format/attributes';
import { drawNode } from '../../format/drawNode';
import { kind } from '../../format/kind';
import flow from './flow.module.css';
import { roomOf } from './roomOf';

/** Takes its share of what is left of a row or column. */
export const Flexible = kind(
  { flex: or(number, 1), child: node },
  ({ flex, child }, place) => (
    <div class={`${flow.share} ${roomOf(child)}`} style={{ flexGrow: flex }}>
      {drawNode(child, place)}
    </div>
  ),
  'held',
);

export const Spacer = kind({ flex: required(number) }, ({ flex }) => (
  <div class={flow.share} style={{ flexGrow: flex }} />
));
