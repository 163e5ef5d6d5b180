import type { CSSProperties } from 'preact';
import { nodes, oneOf, required, type ScreenNode, text } from '../../format/attributes';
import { drawNodes } from '../../format/drawNode';
import { kind, type ScreenKind } from '../../format/kind';
import styles from './flow.module.css';
import { roomOf } from './roomOf';

const ALONG = {
  start: 'flex-start',
  end: 'flex-end',
  center: 'center',
  spaceBetween: 'space-between',
  spaceAround: 'space-around',
  spaceEvenly: 'space-evenly',
};
const ACROSS = {
  start: 'flex-start',
  end: 'flex-end',
  center: 'center',
  stretch: 'stretch',
  baseline: 'baseline',
};
/** In a row that is built upwards. */
const UPWARDS = { ...ACROSS, start: 'flex-end', end: 'flex-start' };

/** Elements one after the other, from side to side or from top to bottom. */
function flow(isRow: boolean): ScreenKind {
  return kind(
    {
      children: required(nodes),
      mainAxisAlignment: oneOf(ALONG),
      crossAxisAlignment: text,
      mainAxisSize: oneOf({ min: 'min' }),
      textDirection: oneOf({ rtl: 'rtl' } as const),
      verticalDirection: oneOf({ up: 'up' }),
    },
    (
      { children, mainAxisAlignment, crossAxisAlignment, mainAxisSize, textDirection, verticalDirection },
      place,
    ) => {
      const sides = isRow && verticalDirection ? UPWARDS : ACROSS;
      const style: CSSProperties = {
        justifyContent: mainAxisAlignment,
        alignItems: oneOf(sides)(crossAxisAlignment) ?? 'center',
        direction: textDirection,
        flexDirection: isRow || !verticalDirection ? undefined : 'column-reverse',
      };
      const room = roomOf({ type: isRow ? 'Row' : 'Column', children, mainAxisSize });
      return (
        <div class={`${isRow ? styles.row : styles.column} ${room}`} style={style}>
          {drawNodes(children, place)}
        </div>
      );
    },
    isRow ? takesWhole : 'held',
    isRow ? 'held' : takesWhole,
  );
}

const takesWhole = ({ mainAxisSize }: ScreenNode) => mainAxisSize !== 'min';

export const Row = flow(true);
export const Column = flow(false);
