import { computed, signal } from '@preact/signals';
import { ApiError } from '../../../backend/ApiError';
import { parseServerResponse } from '../../../backend/parseServerResponse';
import { scrambleForSession } from '../../../backend/scrambler';
import { trackEvent } from '../../../backend/tracking';
import { translate } from '../../../core/translations/translate';
import { rememberPin } from '../../../session/rememberedPin';
import { contactNameForNumber, hasContactsPermission } from '../../../widgets/contacts/contactNameForNumber';
import { knownPin } from '../balances/knownPin';
import { groupByDay } from './groupByDay';
import { searchMatcher } from './searchText';
import type { TransactionHistory } from './TransactionHistory';
import type { TransactionItem } from './TransactionItem';
import { counterpartNumber, serviceLabel } from './transactionTexts';

export const ALL_SERVICES = 'ALL';

/** The customer's last transactions. Searching and filtering narrow what is here, without another request. */
export class LastTransactionsStore {
  readonly searchText = signal('');
  readonly service = signal(ALL_SERVICES);
  readonly services = signal<readonly string[]>([]);
  readonly isLoading = signal(true);
  /** Why there is nothing to show, for the customer. */
  readonly problem = signal<string | undefined>(undefined);
  readonly #items = signal<readonly TransactionItem[]>([]);
  readonly days = computed(() => groupByDay(this.#filtered(), ({ date }) => date));

  constructor(
    private readonly history: TransactionHistory,
    readonly msisdn: string,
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
      this.#items.value = await withContactNames(transactions);
      this.services.value = services;
      trackEvent('show_zmy_history');
    } catch (error) {
      trackEvent('failed_show_zmy_history', { message: String(error) });
      this.problem.value = explain(error);
    }
    this.isLoading.value = false;
    return true;
  }

  /** Those that the customer sees, the newest first. */
  get shown(): readonly TransactionItem[] {
    return this.days.value.flatMap(({ items }) => items);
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
async function withContactNames(items: readonly TransactionItem[]): Promise<readonly TransactionItem[]> {
  if (!(await hasContactsPermission())) return items;
  const numbers = new Set(items.filter(isTransfer).map(counterpartNumber));
  const names = new Map(
    await Promise.all(
      [...numbers].map(async (number) => [number, await contactNameForNumber(number)] as const),
    ),
  );
  return items.map((item) => {
    const number = counterpartNumber(item);
    const name = isTransfer(item) ? names.get(number) : undefined;
    return name && name !== number ? { ...item, fromToName: name } : item;
  });
}

function isTransfer({ service }: TransactionItem): boolean {
  return service === 'P2P';
}

function explain(error: unknown): string {
  if (!(error instanceof ApiError)) return translate('LAST_TRANSACTIONS_PAGE.ERROR_WHILE_OPERATION');
  const reason = parseServerResponse('LAST_TRANSACTIONS_PAGE', error.message);
  return `${translate('LAST_TRANSACTIONS_PAGE.GET_TRANSACTION_ERROR')} ${reason}`;
}
