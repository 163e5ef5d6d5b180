import { computed, signal } from '@preact/signals';
import { parseServerResponse } from '../../backend/parseServerResponse';
import type { MoneyOutcome } from '../../backend/postMoney';
import { scrambleForSession } from '../../backend/scrambler';
import { debugLog } from '../../core/debugLog';
import { translate } from '../../core/translations/translate';
import type { ClaimsService } from '../accounts/history/ClaimsService';
import { searchMatcher } from '../accounts/history/searchText';
import type { TransactionItem } from '../accounts/history/TransactionItem';

export type ReversalSegment = 'TRANSACTIONS' | 'HISTORY';

/** The transfers that can still be taken back, and what became of earlier ones. */
export class ReversalStore {
  readonly segment = signal<ReversalSegment>('TRANSACTIONS');
  readonly searchText = signal('');
  readonly isLoading = signal(false);
  /** The back end's own words; they may hold links. */
  readonly problem = signal<string | undefined>(undefined);
  readonly chosenId = signal<string | undefined>(undefined);
  readonly #items = signal<readonly TransactionItem[]>([]);
  readonly shown = computed(() => {
    const matches = searchMatcher(this.searchText.value);
    return this.#items.value.filter(({ transactionId, fromTo }) => [transactionId, fromTo].some(matches));
  });
  readonly chosen = computed(() =>
    this.#items.value.find(({ transactionId }) => transactionId === this.chosenId.value),
  );
  #newestLoad = 0;

  /** With the PIN that the back end has accepted, as it was typed. */
  constructor(
    private readonly claims: ClaimsService,
    private readonly msisdn: string,
    private readonly pin: string,
  ) {}

  async showSegment(segment: ReversalSegment): Promise<void> {
    this.segment.value = segment;
    this.searchText.value = '';
    this.chosenId.value = undefined;
    await this.load();
  }

  async load(): Promise<void> {
    const load = ++this.#newestLoad;
    let items: readonly TransactionItem[] = [];
    let problem: string | undefined;
    this.isLoading.value = true;
    try {
      items = await this.#fetch();
    } catch (error) {
      debugLog('The transfers could not be loaded', error);
      problem = explainRefusal(error);
    }
    if (load !== this.#newestLoad) return;
    this.#items.value = [...items].sort((a, b) => b.date.getTime() - a.date.getTime());
    this.problem.value = problem;
    this.isLoading.value = false;
  }

  /** With the PIN typed for this very transfer, scrambled. */
  async cancelTransaction(item: TransactionItem, secret: string): Promise<MoneyOutcome> {
    const result = await this.claims.cancelTransaction(item, this.msisdn, secret);
    if (result.outcome === 'sent') {
      this.#items.value = this.#items.value.filter((each) => each.transactionId !== item.transactionId);
      this.chosenId.value = undefined;
    }
    return result;
  }

  #fetch(): Promise<readonly TransactionItem[]> {
    return this.segment.value === 'HISTORY'
      ? this.claims.fetchClaimsHistory(this.msisdn)
      : this.claims.fetchEligibleCancellations(this.msisdn, scrambleForSession(this.pin));
  }
}

/** A text without a code or a message of its own is not meant for the customer. */
export function explainRefusal(error: unknown): string {
  const text = error instanceof Error ? error.message : String(error);
  const message = parseServerResponse('P2P_REVERSAL.ERROR', text);
  return message === text ? translate('P2P_REVERSAL.ERROR_REVERSE_TRANSACTION') : message;
}
