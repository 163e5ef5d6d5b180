import { computed, signal } from '@preact/signals';
import { ApiError } from '../../../backend/ApiError';
import { parseServerResponse } from '../../../backend/parseServerResponse';
import { scrambleForSession } from '../../../backend/scrambler';
import { trackEvent } from '../../../backend/tracking';
import { translate } from '../../../core/translations/translate';
import { rememberPin } from '../../../session/rememberedPin';
import { contactNameForNumber } from '../../../widgets/contacts/contactNameForNumber';
import { formatIsoDate } from '../../../widgets/dates/dateTexts';
import { knownPin } from '../balances/knownPin';
import { searchMatcher } from './searchText';
import type { TransactionHistory } from './TransactionHistory';
import type { TransactionItem } from './TransactionItem';
import { serviceLabel } from './transactionTexts';

export const ALL_SERVICES = 'ALL';

interface Day {
  date: Date;
  items: readonly TransactionItem[];
}

/** The customer's last transactions. Searching and filtering narrow what is here, without another request. */
export class LastTransactionsStore {
  readonly searchText = signal('');
  readonly service = signal(ALL_SERVICES);
  readonly services = signal<readonly string[]>([]);
  readonly isLoading = signal(false);
  /** Why there is nothing to show, for the customer. */
  readonly problem = signal<string | undefined>(undefined);
  readonly #items = signal<readonly TransactionItem[]>([]);
  /** The newest first. */
  readonly days = computed(() => groupByDay(this.#filtered()));

  constructor(
    private readonly history: TransactionHistory,
    private readonly msisdn: string,
  ) {}

  /** False when the customer did not give the PIN. */
  async load(): Promise<boolean> {
    const pin = await knownPin();
    if (!pin) return false;
    this.isLoading.value = true;
    this.problem.value = undefined;
    try {
      const { transactions, services } = await this.history.fetchLastTransactions(
        this.msisdn,
        scrambleForSession(pin),
      );
      await rememberPin(pin);
      const newestFirst = [...transactions].sort((a, b) => b.date.getTime() - a.date.getTime());
      this.#items.value = await Promise.all(newestFirst.map(withContactName));
      this.services.value = services;
      trackEvent('show_zmy_history');
    } catch (error) {
      trackEvent('failed_show_zmy_history', { message: String(error) });
      this.problem.value = explain(error);
    }
    this.isLoading.value = false;
    return true;
  }

  #filtered(): readonly TransactionItem[] {
    const matches = searchMatcher(this.searchText.value);
    return this.#items.value.filter(
      ({ service, fromTo, fromToName }) =>
        [ALL_SERVICES, service].includes(this.service.value) &&
        [serviceLabel(service), fromTo, fromToName].some(matches),
    );
  }
}

/** People are shown as the customer's own contacts call them, else as the back end does. */
async function withContactName(item: TransactionItem): Promise<TransactionItem> {
  if (item.service !== 'P2P') return item;
  const name = await contactNameForNumber(item.fromTo);
  return name === item.fromTo ? item : { ...item, fromToName: name };
}

function groupByDay(items: readonly TransactionItem[]): readonly Day[] {
  const days = new Map<string, TransactionItem[]>();
  for (const item of items) {
    const key = formatIsoDate(item.date);
    days.set(key, [...(days.get(key) ?? []), item]);
  }
  return [...days.values()].map((ofDay) => ({ date: (ofDay[0] as TransactionItem).date, items: ofDay }));
}

function explain(error: unknown): string {
  if (!(error instanceof ApiError)) return translate('LAST_TRANSACTIONS_PAGE.ERROR_WHILE_OPERATION');
  const reason = parseServerResponse('LAST_TRANSACTIONS_PAGE', error.message);
  return `${translate('LAST_TRANSACTIONS_PAGE.GET_TRANSACTION_ERROR')} ${reason}`;
}
