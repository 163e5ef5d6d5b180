/** A number in a page's address. Anything else could make another call of the one that it goes into. */
export function readRouteId(text = ''): number | undefined {
  return /^\d{1,15}$/.test(text) ? Number(text) : undefined;
}
