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
  size = PAGE_SIZE,
): (page: number) => Promise<Page<T>> {
  const idsOn: unknown[][] = [];
  return async (page) => {
    const answer = await fetchPage(page);
    // What this very page has brought before doesn't count: it may have come too late to be shown.
    const held = new Set(idsOn.slice(0, page).flat());
    const rows = readRows(answer, read).filter(({ id }) => !held.has(id));
    idsOn[page] = rows.map(({ id }) => id);
    return { rows, isLast: !rows.length || (answer as unknown[]).length < size };
  };
}
