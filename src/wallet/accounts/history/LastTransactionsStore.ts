/*
 * Loads the last transactions with the customer's PIN and keeps them in a private signal, from
 * which the days on show are computed. Changing the search text or the chosen service recomputes
 * those days without calling the back end. Failures are turned into a text in problem rather than
 * thrown, while a missing PIN is reported by the result of the load.
 */
import { computed, signal } from '@preact/signals';
import { ApiError } from '../../../backend/ApiError';
import { parseServerResponse } from '../../../backend/parseServerResponse';
import { scrambleForSession } from '../../../backend/scrambler';
import { trackEvent } from '../../../backend/tracking';
import { translate } from '../../../core/translations/translate';
import { rememberPin } from '../../../session/rememberedPin';
import { readContactNames } from '../../../widgets/contacts/contactNameForNumber';
import { knownPin } from '../balances/knownPin';
import { groupTransactionsByDay } from './groupTransactionsByDay';
import { searchMatcher } from './searchText';
import type { TransactionHistory } from './TransactionHistory';
import type { TransactionItem } from './TransactionItem';
import { serviceLabel, stripReceiverTag } from './transactionTexts';

/**
 * Stands for no filter. It shares the signal with real service names, so it must differ from each
 * of them.
 */
export const ALL_SERVICES = 'ALL';

/** The customer's last transactions. Searching and filtering narrow what is here, without another request. */
export class LastTransactionsStore {
  readonly searchText = signal('');
  readonly selectedService = signal(ALL_SERVICES);
  readonly services = signal<readonly string[]>([]);
  /**
   * Starts as true so that the list is not taken for empty before the first load has begun.
   */
  readonly isLoading = signal(true);
  /** Why there is nothing to show, for the customer. */
  readonly problem = signal<string | undefined>(undefined);
  readonly #items = signal<readonly TransactionItem[]>([]);
  readonly days = computed(() => groupTransactionsByDay(this.#applyTransactionFilter(), ({ date }) => date));

  constructor(
    private readonly history: TransactionHistory,
    readonly msisdn: string,
  ) {}

  /** False when the customer did not give the PIN. */
  async loadTransactions(): Promise<boolean> {
    const pin = await knownPin();
    // Leaves before any signal changes, so what was shown before a cancelled retry stays as it
    // was.
    if (!pin) return false;
    this.isLoading.value = true;
    this.problem.value = undefined;
    try {
      const { transactions, services } = await this.history.fetchLastTransactions(
        this.msisdn,
        scrambleForSession(pin),
      );
      // Comes after the request, so a PIN with which the request failed is not remembered.
      await rememberPin(pin);
      this.#items.value = await fillContactNames(transactions);
      this.services.value = services;
      trackEvent('show_zmy_history');
    } catch (error) {
      trackEvent('failed_show_zmy_history', { message: String(error) });
      this.problem.value = explain(error);
    }
    // Reached after a failure too, as the catch does not throw again. The result is then still
    // true, because a PIN was given.
    this.isLoading.value = false;
    return true;
  }

  /** Those that the customer sees, the newest first. */
  get shownItems(): readonly TransactionItem[] {
    return this.days.value.flatMap(({ items }) => items);
  }

  #applyTransactionFilter(): readonly TransactionItem[] {
    // Built once for the whole pass. A search for "71 00" loses its blank and becomes "7100",
    // which is found in "71000002".
    const matches = searchMatcher(this.searchText.value);
    // An item passes when the chosen service is "ALL" or its own: with "P2P" chosen, a "CASHOUT"
    // is dropped. It must also match by service label, number or name.
    return this.#items.value.filter(
      ({ service, fromTo, fromToName }) =>
        [ALL_SERVICES, service].includes(this.selectedService.value) &&
        [serviceLabel(service), fromTo, fromToName].some(matches),
    );
  }
}

/** People are shown as the customer's own contacts call them, else as the back end does. */
async function fillContactNames(items: readonly TransactionItem[]): Promise<readonly TransactionItem[]> {
  const nameOf = await readContactNames();
  return items.map((item) => {
    const number = stripReceiverTag(item.fromTo);
    // For other services the name equals the number, so the item is returned untouched. A transfer
    // gets a copy when the contacts give another name, and otherwise keeps the back end's
    // fromToName.
    const name = isTransfer(item) ? nameOf(number) : number;
    return name === number ? item : { ...item, fromToName: name };
  });
}

function isTransfer({ service }: TransactionItem): boolean {
  return service === 'P2P';
}

function explain(error: unknown): string {
  // An error that is no ApiError, such as the TypeError for an unreadable history, gets the
  // general text; its own message goes to tracking alone.
  if (!(error instanceof ApiError)) return translate('LAST_TRANSACTIONS_PAGE.ERROR_WHILE_OPERATION');
  const reason = parseServerResponse('LAST_TRANSACTIONS_PAGE', error.message);
  return `${translate('LAST_TRANSACTIONS_PAGE.GET_TRANSACTION_ERROR')} ${reason}`;
}
