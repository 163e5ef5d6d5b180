import { openRows, requestResult, type Table, transactionEnd } from './database';
import type { JsonStore } from './JsonStore';

/** The device's own copy, in the browser's database. */
export class BrowserJsonStore implements JsonStore {
  constructor(private readonly table: Table = 'values') {}

  async read(name: string): Promise<unknown> {
    const rows = await openRows(this.table, 'readonly');
    return requestResult(rows.get(name));
  }

  async update(name: string, change: (stored: unknown) => unknown): Promise<unknown> {
    const rows = await openRows(this.table, 'readwrite');
    const next = change(await requestResult(rows.get(name)));
    rows.put(next, name);
    await transactionEnd(rows.transaction);
    return next;
  }

  async remove(name: string): Promise<void> {
    const rows = await openRows(this.table, 'readwrite');
    rows.delete(name);
    await transactionEnd(rows.transaction);
  }
}
