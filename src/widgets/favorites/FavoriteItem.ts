import { type Fields, isRecord, readRows, textOf, textsOf } from '../../core/values/fieldReaders';
import { payeeCode } from '../../core/values/payeeCode';
import { favoriteValue } from './favoriteValue';

/** Something that the customer uses again: a number, a merchant's code, a service. */
export interface FavoriteItem {
  /** The list that it belongs to, such as "FAVS.SERVICE.CASHOUT". */
  key: string;
  value: string;
  /** "" for what has none. */
  name: string;
  extra?: Readonly<Record<string, unknown>> | null;
  /** How the back end has the value, where an earlier release kept it as it was typed; it may have it in several ways. */
  keptAs?: readonly string[];
}

/** Each value once, in the place of its newest. */
export function readFavorites(answer: unknown): FavoriteItem[] {
  const favorites = new Map<string, FavoriteItem>();
  for (const item of readRows(answer, readFavorite)) {
    const newer = favorites.get(item.value);
    favorites.set(item.value, newer ? withOlder(newer, item) : item);
  }
  return [...favorites.values()];
}

export function spellingsOf({ keptAs, value }: FavoriteItem): readonly string[] {
  return keptAs ?? [value];
}

function withOlder(newer: FavoriteItem, older: FavoriteItem): FavoriteItem {
  const keptAs = [...new Set([...spellingsOf(newer), ...spellingsOf(older)])];
  return { ...newer, name: newer.name || older.name, extra: newer.extra ?? older.extra, keptAs };
}

function readFavorite(row: Fields): FavoriteItem | undefined {
  const [key, written, given = ''] = [row.key, row.value, row.name].map(textOf);
  if (!key || !written) return undefined;
  const value = favoriteValue(key, written);
  // What has no name is kept under its own number or code.
  const name = payeeCode(given) === payeeCode(value) ? '' : given;
  const item = { key, value, name, extra: isRecord(row.extra) ? row.extra : null };
  // The copy on this device says it itself.
  const noted = textsOf(row.keptAs);
  const keptAs = noted.length ? noted : [written];
  return keptAs.join() === value ? item : { ...item, keptAs };
}
