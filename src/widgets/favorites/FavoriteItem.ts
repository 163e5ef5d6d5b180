import { type Fields, isRecord, readRows, textOf } from '../../core/values/fieldReaders';

/** Something that the customer uses again: a number, a merchant's code, a service. */
export interface FavoriteItem {
  /** The list that it belongs to, such as "FAVS.SERVICE.CASHOUT". */
  key: string;
  value: string;
  name: string;
  extra?: Readonly<Record<string, unknown>> | null;
}

export function readFavorites(answer: unknown): FavoriteItem[] {
  return readRows(answer, readFavorite);
}

function readFavorite(row: Fields): FavoriteItem | undefined {
  const [key, value] = [textOf(row.key), textOf(row.value)];
  if (!key || !value) return undefined;
  return { key, value, name: textOf(row.name) ?? '', extra: isRecord(row.extra) ? row.extra : null };
}
