import { computed, signal } from '@preact/signals';
import { GivenUp, Loaded } from '../../backend/Loaded';
import { reasonOf } from '../../backend/reasonOf';
import { trackEvent } from '../../backend/tracking';
import { container } from '../../core/Container';
import { translate } from '../../core/translations/translate';
import { searchMatcher } from '../../core/values/searchText';
import { PinKeeper } from '../../session/pin/PinKeeper';
import { withPin } from '../../session/pin/withPin';
import { readContactNames } from '../../widgets/contacts/contactNameForNumber';
import { newestFirst } from './newestFirst';
import type { History, TransactionHistory } from './TransactionHistory';
import type { TransactionItem } from './TransactionItem';
import { serviceLabel, stripReceiverTag } from './transactionTexts';

export const ALL_SERVICES = 'ALL';

/** The customer's last transactions. Searching and filtering narrow what is here, without another request. */
export class LastTransactionsStore {
  readonly searchText = signal('');
  readonly selectedService = signal(ALL_SERVICES);
  readonly services = signal<readonly string[]>([]);
  readonly transactions = new Loaded(
    () => this.#fetch(),
    (error) => reasonOf(error, 'LAST_TRANSACTIONS_PAGE', 'LAST_TRANSACTIONS_PAGE.ERROR_WHILE_OPERATION'),
  );
  /** Those that the customer sees, the newest first. */
  readonly shown = computed(() => this.#applyTransactionFilter());
  #isGivenUp = false;

  constructor(
    private readonly history: TransactionHistory,
    readonly msisdn: string,
  ) {}

  /** False when the customer did not give the PIN, and there is nothing else to show. */
  async loadTransactions(): Promise<boolean> {
    const { value, problem } = this.transactions;
    await this.transactions.load();
    if (!this.#isGivenUp || value || problem) return true;
    this.transactions.forget();
    return false;
  }

  async #fetch(): Promise<readonly TransactionItem[]> {
    this.#isGivenUp = false;
    try {
      const history = await withPin(translate('LAST_TRANSACTIONS_PAGE.TITLE'), (pin) => this.#open(pin));
      this.#isGivenUp = history === undefined;
      if (!history) throw new GivenUp('The customer has not given the PIN');
      const { transactions, services } = history;
      this.services.value = services;
      trackEvent('show_zmy_history');
      return newestFirst(await fillContactNames(transactions));
    } catch (error) {
      if (!this.#isGivenUp) trackEvent('failed_show_zmy_history', { message: String(error) });
      throw error;
    }
  }

  async #open(pin: string): Promise<History> {
    const history = await this.history.fetchLastTransactions(this.msisdn, pin);
    await container.get(PinKeeper).remember(pin);
    return history;
  }

  #applyTransactionFilter(): readonly TransactionItem[] | undefined {
    const matches = searchMatcher(this.searchText.value);
    return this.transactions.value?.filter(
      ({ service, fromTo, fromToName, contactName }) =>
        [ALL_SERVICES, service].includes(this.selectedService.value) &&
        matches(serviceLabel(service), fromTo, contactName ?? fromToName),
    );
  }
}

/** People are shown as the customer's own contacts call them, else as the back end does. */
async function fillContactNames(items: readonly TransactionItem[]): Promise<readonly TransactionItem[]> {
  const nameOf = await readContactNames();
  return items.map((item) => {
    const number = stripReceiverTag(item.fromTo);
    const name = isTransfer(item) ? nameOf(number) : number;
    return name === number ? item : { ...item, contactName: name };
  });
}

function isTransfer({ service }: TransactionItem): boolean {
  return service === 'P2P';
}
