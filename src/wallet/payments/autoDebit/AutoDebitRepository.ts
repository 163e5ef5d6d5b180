import type { ApiClient } from '../../../backend/ApiClient';
import { readRows } from '../../accounts/readRows';
import { type Mandate, readMandate } from './Mandate';

const BASE_PATH = '/auto-debit';

/** The payments that go off by themselves. */
export class AutoDebitRepository {
  constructor(private readonly api: ApiClient) {}

  async fetchMandates(): Promise<Mandate[]> {
    return readRows(await this.api.getJson(`${BASE_PATH}/mandates`)).map(readMandate);
  }

  /** With the scrambled PIN. */
  async revokeMandate(referenceId: string, msisdn: string, secret: string): Promise<void> {
    const body = { sender: { msisdn }, referenceId, secret, em: '' };
    await this.api.postJson(`${BASE_PATH}/mandates/delete`, body);
  }
}
