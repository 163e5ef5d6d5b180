import type { ApiClient } from '../../backend/ApiClient';
import { fieldsOf, readRows, textsOf } from '../../core/values/fieldReaders';
import { readTransactionItem, type TransactionItem } from './TransactionItem';

export interface History {
  transactions: readonly TransactionItem[];
  /** The services that the customer may filter by. */
  services: readonly string[];
}

/** What has moved on the customer's money account. */
export class TransactionHistory {
  constructor(private readonly api: ApiClient) {}

  async fetchLastTransactions(msisdn: string, pin: string): Promise<History> {
    return this.#ask('/wallet-manager/last-n-transactions', { msisdn }, pin);
  }

  /** No page lets customers pick a period yet. */
  async fetchTransactionsBetween(
    period: { startDate: string; endDate: string },
    msisdn: string,
    pin: string,
  ): Promise<History> {
    return this.#ask('/wallet-manager/last-transactions-between', { msisdn, ...period }, pin);
  }

  async #ask(path: string, question: object, pin: string): Promise<History> {
    return readHistory(await this.api.postWithPin(path, (scramble) => ({ ...question, pin: scramble(pin) })));
  }
}

/**
 * What is no record, or an empty one, means that there was nothing to find. One that tells something else doesn't: who
 * looks here for a payment whose end nobody knows would take it for one that has never gone.
 */
function readHistory(answer: unknown): History {
  const told = fieldsOf(answer);
  if (Object.keys(told).length && !('transactions' in told)) throw new TypeError('The answer is no history');
  const { transactions, services } = told;
  return { transactions: readRows(transactions ?? [], readTransactionItem), services: textsOf(services) };
}
