import { type Fields, isRecord, readRows, textOf } from '../../core/values/fieldReaders';
import { payeeCode } from '../../core/values/payeeCode';

/** Something that the customer uses again: a number, a merchant's code, a service. */
export interface FavoriteItem {
  /** The list that it belongs to, such as "FAVS.SERVICE.CASHOUT". */
  key: string;
  value: string;
  /** "" for what has none. */
  name: string;
  extra?: Readonly<Record<string, unknown>> | null;
}

export function readFavorites(answer: unknown): FavoriteItem[] {
  return readRows(answer, readFavorite);
}

function readFavorite(row: Fields): FavoriteItem | undefined {
  const [key, value, given = ''] = [row.key, row.value, row.name].map(textOf);
  if (!key || !value) return undefined;
  // What has no name is kept under its own number or code.
  const name = payeeCode(given) === payeeCode(value) ? '' : given;
  return { key, value, name, extra: isRecord(row.extra) ? row.extra : null };
}
