/** Something that the customer uses again: a number, a merchant's code, a service. */
export interface FavoriteItem {
  /** The list that it belongs to, such as "FAVS.SERVICE.CASHOUT". */
  key: string;
  value: string;
  name: string;
  extra?: Readonly<Record<string, unknown>> | null;
}

export function parseFavorites(answer: unknown): FavoriteItem[] {
  if (!Array.isArray(answer)) throw new Error('Favourites come as a list');
  return answer.map(parseFavoriteItem);
}

function parseFavoriteItem(item: Partial<FavoriteItem> | null): FavoriteItem {
  const { key, value, name, extra = null } = item ?? {};
  const isWhole = typeof key === 'string' && typeof value === 'string' && typeof name === 'string';
  if (!isWhole || typeof extra !== 'object') throw new Error('A favourite lacks one of its texts');
  return { key, value, name, extra };
}
