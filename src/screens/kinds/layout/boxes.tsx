import type { CSSProperties } from 'preact';
import { type AttributeType, alignment, insets, node, or, text } from '../../format/attributes';
import { drawNode } from '../../format/drawNode';
import { kind, type ScreenKind } from '../../format/kind';
import styles from './boxes.module.css';
import flow from './flow.module.css';
import { roomAskedBy, roomOf, spreadsAcross } from './roomOf';

type Types = Readonly<Record<string, AttributeType<unknown>>>;

/** A box around one element, as wide as that, which gives it some look or place. */
export function box<T extends Types>(
  types: T,
  styleOf: (attributes: { readonly [Name in keyof T]: ReturnType<T[Name]> }) => CSSProperties,
  look = '',
  width: ScreenKind['width'] = 'held',
): ScreenKind {
  return kind(
    { ...types, child: node },
    (attributes, place) => {
      const child = attributes.child as ReturnType<typeof node>;
      return (
        <div class={`${flow.box} ${roomOf(child)} ${look}`} style={styleOf(attributes as never)}>
          {drawNode(child, place)}
        </div>
      );
    },
    width,
  );
}

const MIDDLE = { justifyContent: 'center', alignItems: 'center' };

/** Takes all the room there is, and puts its element somewhere in it. */
export const Align = kind(
  { alignment: or(alignment, MIDDLE), child: node },
  ({ alignment, child }, place) => (
    <div
      class={`${styles.room} ${roomAskedBy(child)} ${flow.wide} ${spreadsAcross(child) ? flow.spread : ''}`}
      style={alignment}
      data-whole
    >
      {drawNode(child, place)}
    </div>
  ),
);

export const Padding = box({ padding: insets }, ({ padding }) => ({ padding }));

/** Within a page, which scrolls up and down itself, it grows; elsewhere it scrolls. */
export const SingleChildScrollView = kind(
  { scrollDirection: or(text, 'vertical'), padding: insets, child: node },
  ({ scrollDirection, padding, child }, place) => (
    <div
      class={`${scrollDirection === 'vertical' ? styles.down : styles.across} ${flow.wide} ${flow.scroller}`}
      style={{ padding }}
    >
      {drawNode(child, place)}
    </div>
  ),
  'all',
  'own',
);

/** What only matters to those who draw a page in another way. */
export const Plain = box({}, () => ({}));
