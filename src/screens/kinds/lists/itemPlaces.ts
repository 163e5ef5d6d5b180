import { defineNative, writeJson } from '../../../script';
import type { Place } from '../../format/Place';

/** Where the elements of an item stand, with variables of their own. */
export interface ItemPlace extends Place {
  /** Tells them apart from those of any other item. */
  readonly key: string;
  readonly around: Place;
  readonly item: unknown;
  /** The item as it came: scripts may have changed it since. */
  readonly content: string | undefined;
}

let lastKey = 0;

/**
 * Those of the items that a script has delivered, which find theirs under a name of their list's choice. An item that
 * is shown already keeps its place, and with it what the customer has typed there.
 */
export function placesOf(
  items: readonly unknown[],
  place: Place,
  variableName: string,
  shown: readonly ItemPlace[] = [],
): ItemPlace[] {
  const left = new Map(shown.map((known) => [known.content, known]));
  return items.map((item) => {
    const content = contentOf(item);
    const known = content === undefined ? undefined : left.get(content);
    left.delete(content);
    if (known?.around === place && contentOf(known.item) === content) return known;
    const context = place.context.inner({ [variableName]: item });
    defineNative(context.interpreter, '_DATA_', () => item);
    return { ...place, context, key: `item ${++lastKey}`, around: place, item, content };
  });
}

function contentOf(item: unknown): string | undefined {
  try {
    return writeJson(item);
  } catch {
    // Some things that scripts hold have no such form: they always count as new.
    return undefined;
  }
}
