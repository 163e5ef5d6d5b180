import { computed, signal } from '@preact/signals';
import { GivenUp, Loaded } from '../../backend/Loaded';
import { formattedReasonOf } from '../../backend/reasonOf';
import { translate } from '../../core/translations/translate';
import { searchMatcher } from '../../core/values/searchText';
import type { ClaimsService } from '../../money/history/ClaimsService';
import type { TransactionItem } from '../../money/history/TransactionItem';
import { pay } from '../../payment/pay';
import { withPin } from '../../session/pin/withPin';
import { reversalPayment } from './reversalPayment';

type ReversalSegment = 'TRANSACTIONS' | 'HISTORY';

/** The transfers that can still be taken back, and what became of earlier ones. */
export class ReversalStore {
  readonly segment;
  readonly searchText = signal('');
  readonly chosenId = signal<string | undefined>(undefined);
  readonly #lists = {
    TRANSACTIONS: new Loaded(() => this.#fetchTransactions(), explainRefusal, true),
    HISTORY: new Loaded(
      () => this.claims.fetchClaimsHistory(this.msisdn),
      (error) => explainRefusal(error, 'P2P_REVERSAL.ERROR_WHILE_OPERATION'),
    ),
  };
  readonly shown = computed(() => {
    const matches = searchMatcher(this.searchText.value);
    return this.list.value?.filter(({ transactionId, fromTo, fromToName }) =>
      matches(transactionId, fromTo, fromToName),
    );
  });
  /** Nothing while a search hides it. */
  readonly chosen = computed(() =>
    this.shown.value?.find(({ transactionId }) => transactionId === this.chosenId.value),
  );

  constructor(
    private readonly claims: ClaimsService,
    private readonly msisdn: string,
    segment: ReversalSegment = 'TRANSACTIONS',
  ) {
    this.segment = signal(segment);
  }

  get list(): Loaded<readonly TransactionItem[]> {
    return this.#lists[this.segment.value];
  }

  async showSegment(segment: ReversalSegment): Promise<void> {
    this.segment.value = segment;
    this.searchText.value = '';
    this.chosenId.value = undefined;
    await this.load();
  }

  load(): Promise<void> {
    return this.list.load();
  }

  async takeBack(item: TransactionItem): Promise<void> {
    const end = await pay(reversalPayment(item, () => this.leaveOut(item)));
    if (end === 'unknown') void this.list.loadAnew();
  }

  async #fetchTransactions(): Promise<readonly TransactionItem[]> {
    const items = await withPin(translate('P2P_REVERSAL.TITLE'), (pin) =>
      this.claims.fetchEligibleCancellations(this.msisdn, pin),
    );
    if (!items) throw new GivenUp('The customer has not given the PIN');
    return items;
  }

  /** It can't be taken back twice. */
  leaveOut({ transactionId }: TransactionItem): void {
    const { TRANSACTIONS: list } = this.#lists;
    list.hold((list.value ?? []).filter((each) => each.transactionId !== transactionId));
    this.chosenId.value = undefined;
  }
}

/** The back end's own words may hold links. */
export function explainRefusal(error: unknown, fallback = 'P2P_REVERSAL.ERROR_REVERSE_TRANSACTION'): string {
  return formattedReasonOf(error, 'P2P_REVERSAL.ERROR', fallback);
}
