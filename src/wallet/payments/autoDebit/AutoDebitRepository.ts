/*
 * Fetches the mandates and has readMandate turn each row into a typed record; a row it can't read
 * makes the fetch fail.
 */
import type { ApiClient } from '../../../backend/ApiClient';
import { readRows } from '../../../core/values/fieldReaders';
import { type Mandate, readMandate } from './Mandate';

export const AUTO_DEBIT_PATH = '/auto-debit';

/** The payments that go off by themselves. */
export class AutoDebitRepository {
  constructor(private readonly api: ApiClient) {}

  async fetchMandates(): Promise<Mandate[]> {
    return readRows(await this.api.getJson(`${AUTO_DEBIT_PATH}/mandates`), readMandate);
  }
}
