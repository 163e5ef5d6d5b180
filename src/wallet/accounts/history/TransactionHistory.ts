/*
 * Asks the back end for movements of the money account, either the last ones or those of a period.
 * Both requests go through one private method, which adds the PIN, and both answers are read by
 * the same function into a History.
 */
import type { ApiClient } from '../../../backend/ApiClient';
import { isRecord, readRows } from '../readRows';
import { parseTransactionItem, type TransactionItem } from './TransactionItem';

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

  /**
   * The bounds are sent as they come; neither their format nor their order is checked here.
   */
  async fetchTransactionsBetween(
    period: { startDate: string; endDate: string },
    msisdn: string,
    pin: string,
  ): Promise<History> {
    return this.#ask('/wallet-manager/last-transactions-between', { msisdn, ...period }, pin);
  }

  async #ask(path: string, question: object, pin: string): Promise<History> {
    // The PIN is set last, so nothing in the question can replace it.
    return readHistory(await this.api.postWithPin(path, (scramble) => ({ ...question, pin: scramble(pin) })));
  }
}

/** An empty record means that there was nothing to find. */
function readHistory(answer: unknown): History {
  // Throwing keeps an unreadable answer from passing for an empty history.
  if (!isRecord(answer)) throw new TypeError('The history is no record');
  return {
    transactions: readRows(answer.transactions ?? []).map(parseTransactionItem),
    services: Array.isArray(answer.services) ? answer.services.map(String) : [],
  };
}
