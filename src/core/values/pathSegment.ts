/**
 * A text from outside as one part of an address, so that it can't lead to another call. Fails for the three that no
 * encoding tames: browsers take them out of the path.
 */
export function pathSegment(text: string): string {
  if (['', '.', '..'].includes(text)) throw new TypeError(`"${text}" names nothing`);
  return encodeURIComponent(text);
}
