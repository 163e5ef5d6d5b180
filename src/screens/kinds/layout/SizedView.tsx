import { cssLength } from '../../../widgets/cssLength';
import { node, number, size } from '../../format/attributes';
import { drawNode } from '../../format/drawNode';
import { kind } from '../../format/kind';
import { heldUnlessGiven } from '../../format/takesAll';
import flow from './flow.module.css';
import { roomOf } from './roomOf';

/** A box of a fixed size, or of a part of the screen's. */
export const SizedView = kind(
  { child: node, size, width: number, height: number },
  (box, place) => {
    const { width = cssLength(box.width), height = cssLength(box.height) } = box.size;
    return (
      <div
        class={`${height ? flow.filled : flow.box} ${roomOf({ type: 'SizedView', width, height, child: box.child })}`}
        style={{ width, height }}
      >
        {drawNode(box.child, place)}
      </div>
    );
  },
  heldUnlessGiven('width'),
  heldUnlessGiven('height'),
);
