import { type Fields, readRows } from '../core/values/fieldReaders';
import type { Page } from './LoadedPages';

/** How many rows the back end gives at once. */
export const PAGE_SIZE = 20;

/**
 * For `LoadedPages`, where the back end numbers its pages. When something has come or gone since the last one, some rows
 * come again.
 */
export function numberedPages<T extends { id: unknown }>(
  fetchPage: (page: number) => Promise<unknown>,
  read: (row: Fields) => T | undefined,
): (page: number) => Promise<Page<T>> {
  let held = new Set<unknown>();
  return async (page) => {
    // A page that comes too late belongs to the list that it was asked for, not to the one that has begun meanwhile.
    const known = page ? held : new Set<unknown>();
    const answer = await fetchPage(page);
    if (!page) held = known;
    const rows = readRows(answer, read).filter(({ id }) => !known.has(id));
    for (const { id } of rows) known.add(id);
    return { rows, isLast: !rows.length || (answer as unknown[]).length < PAGE_SIZE };
  };
}
