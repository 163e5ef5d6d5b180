/** How an element that lies so high above the page throws its shadow. */
export function shadowOf(elevation: number | undefined, color = 'rgb(0 0 0 / 20%)'): string | undefined {
  if (elevation === undefined) return undefined;
  return elevation > 0 ? `0 ${elevation / 2}px ${elevation * 1.5}px ${color}` : 'none';
}
