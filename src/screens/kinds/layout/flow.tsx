import type { CSSProperties } from 'preact';
import { nodes, oneOf, required } from '../../format/attributes';
import { drawNodes } from '../../format/drawNode';
import { isWide as takesWidth } from '../../format/isWide';
import { kind, type ScreenKind } from '../../format/kind';
import styles from './flow.module.css';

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

/** Elements one after the other, from side to side or from top to bottom. */
function flow(isRow: boolean): ScreenKind {
  return kind(
    {
      children: required(nodes),
      mainAxisAlignment: oneOf(ALONG),
      crossAxisAlignment: oneOf(ACROSS),
      mainAxisSize: oneOf({ min: 'min' }),
      textDirection: oneOf({ rtl: 'rtl' } as const),
      verticalDirection: oneOf({ up: 'column-reverse' } as const),
    },
    (
      { children, mainAxisAlignment, crossAxisAlignment, mainAxisSize, textDirection, verticalDirection },
      place,
    ) => {
      const style: CSSProperties = {
        justifyContent: mainAxisAlignment,
        alignItems: crossAxisAlignment ?? 'center',
        direction: textDirection,
        flexDirection: isRow ? undefined : verticalDirection,
      };
      const isWide = isRow ? mainAxisSize !== 'min' : children.some(takesWidth);
      return (
        <div class={`${isRow ? styles.row : styles.column} ${isWide ? styles.wide : ''}`} style={style}>
          {drawNodes(children, place)}
        </div>
      );
    },
  );
}

export const Row = flow(true);
export const Column = flow(false);
