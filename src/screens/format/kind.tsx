import { computed } from '@preact/signals';
import type { ComponentChildren, ComponentType, VNode } from 'preact';
import { useErrorBoundary, useMemo, useRef } from 'preact/hooks';
import { checkElement } from '../authors/checkElement';
import { tellOfElement } from '../authors/tellAuthor';
import type { AttributeType, ScreenNode } from './attributes';
import type { Place } from './Place';

export type ScreenKind = ComponentType<{
  node: ScreenNode;
  place: Place;
  /** For an element that makes no sense. */
  instead?: VNode | null;
}> & {
  width?: Room;
  height?: Room;
  /** Only where published pages are written: what its elements may say. */
  attributes?: Types;
};

/**
 * How much of the width or the height an element takes: all there is, no more than it needs ("own"), or as much as what
 * it holds ("held"). A function says whether it takes all.
 */
type Room = 'all' | 'own' | 'held' | ((node: ScreenNode) => boolean);

type Types = Readonly<Record<string, AttributeType<unknown>>>;
export type Attributes<T extends Types> = { readonly [Name in keyof T]: ReturnType<T[Name]> };

/**
 * A kind of elements: its attributes with their types, and what it draws from them. `draw` runs again only when an
 * attribute has another value; it may use hooks. An element whose attributes make no sense leaves an empty spot. It is as
 * wide as the page and as high as what it holds, unless `width` and `height` say something else.
 */
export function kind<T extends Types>(
  types: T,
  draw: (attributes: Attributes<T>, place: Place) => ComponentChildren,
  width?: Room,
  height?: Room,
): ScreenKind {
  const entries = Object.entries(types);

  function read(node: ScreenNode, place: Place): Attributes<T> | null {
    if (import.meta.env.DEV) checkElement(place.context.data.page.code, node, types);
    const values: Record<string, unknown> = {};
    for (const [name, type] of entries) {
      try {
        values[name] = type(Object.hasOwn(node, name) ? node[name] : undefined, place);
      } catch (error) {
        return leaveOut(node, place, error, name);
      }
    }
    return values as Attributes<T>;
  }

  const compute = (node: ScreenNode, place: Place) =>
    place.context.data.state.whileDrawing(
      () => read(node, place),
      (key) => {
        if (!import.meta.env.DEV) return;
        const problem = `it changes "${key}" each time it is drawn, and is drawn anew for it; set that in a tap or in "init"`;
        tellOfElement(place.context.data.page.code, node, problem);
      },
    );

  const Element: ScreenKind = ({ node, place, instead = null }) => {
    const attributes = useMemo(() => computedRecord(() => compute(node, place)), [node, place]).value;
    // Other attributes may do better.
    const faulty = useRef<Attributes<T> | null>(null);
    useErrorBoundary((error) => {
      faulty.current = attributes;
      leaveOut(node, place, error);
    });
    if (!attributes || faulty.current === attributes) return instead;
    try {
      return <>{draw(attributes, place)}</>;
    } catch (error) {
      leaveOut(node, place, error);
      return instead;
    }
  };
  Element.width = width;
  Element.height = height;
  if (import.meta.env.DEV) Element.attributes = types;
  return Element;
}

function leaveOut(node: ScreenNode, place: Place, error: unknown, attribute?: string): null {
  if (import.meta.env.DEV) tellOfElement(place.context.data.page.code, node, error, attribute);
  return null;
}

/** Gives a new record only when one of its values is another. */
function computedRecord<T extends object>(compute: () => T | null) {
  let last: T | null = null;
  return computed(() => {
    const next = compute();
    if (!last || !next || !isSame(last, next)) last = next;
    return last;
  });
}

function isSame<T extends object>(one: T, other: T): boolean {
  for (const name in one) if (!Object.is(one[name], other[name])) return false;
  return true;
}
