import type { ApiClient } from '../../backend/ApiClient';
import { configValue } from '../../backend/configValue';
import { readRows } from '../../core/values/fieldReaders';
import { newestFirst } from './newestFirst';
import { readTransactionItem, type TransactionItem } from './TransactionItem';

export const CLAIMS_PATH = '/wallet-manager/claims';

/** Money sent by mistake: what can be asked back, and what was. */
export class ClaimsService {
  constructor(private readonly api: ApiClient) {}

  async fetchClaimsHistory(msisdn: string): Promise<TransactionItem[]> {
    const { service = 'ALL', size = 30 } = configValue('P2P_REVERSAL_CONFIG', 'map', { service: 'P2P' });
    const query = { msisdn, service, count: Number(size) };
    const answer = await this.api.getJson(`${CLAIMS_PATH}/history`, { query });
    return newestFirst(readRows(answer, readTransactionItem));
  }

  /** Of one without an id nobody could say what is to be taken back. */
  async fetchEligibleCancellations(msisdn: string, pin: string): Promise<TransactionItem[]> {
    const wallet = configValue('P2P_CANCELLATION_WALLET_ID', 'text', '12');
    const answer = await this.api.postWithPin(`${CLAIMS_PATH}/eligible-cancel-transactions`, (scramble) => ({
      msisdn,
      secret: scramble(pin),
      wallet,
    }));
    const items = readRows(answer, (row) => {
      const item = readTransactionItem(row);
      return item?.transactionId ? item : undefined;
    });
    return newestFirst(items);
  }
}
