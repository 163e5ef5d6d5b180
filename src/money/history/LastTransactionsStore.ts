import { computed, signal } from '@preact/signals';
import { GivenUp, Loaded } from '../../backend/Loaded';
import { reasonOf } from '../../backend/reasonOf';
import { trackEvent } from '../../backend/tracking';
import { container } from '../../core/Container';
import { translate } from '../../core/translations/translate';
import { searchMatcher } from '../../core/values/searchText';
import { checkPin } from '../../session/pin/checkPin';
import { PinKeeper } from '../../session/pin/PinKeeper';
import { withKeptPin } from '../../session/pin/withKeptPin';
import { withPin } from '../../session/pin/withPin';
import { readContactNames } from '../../widgets/contacts/contactNameForNumber';
import { newestFirst } from './newestFirst';
import type { History, TransactionHistory } from './TransactionHistory';
import type { TransactionItem } from './TransactionItem';
import { serviceLabel, stripReceiverTag } from './transactionTexts';

export const ALL_SERVICES = 'ALL';

/**
 * The customer's last transactions. Searching and filtering narrow what is here, without another request. Neither they
 * nor the recurring payments beside them show before the PIN.
 */
export class LastTransactionsStore {
  readonly searchText = signal('');
  readonly selectedService = signal(ALL_SERVICES);
  readonly services = signal<readonly string[]>([]);
  readonly transactions = new Loaded(() => this.#fetch(), explain, true);
  /** That the PIN was right. The recurring payments need nothing else: they are stopped there, whatever ails the history. */
  readonly proof = new Loaded(
    () =>
      this.#withPin(async (pin) => {
        await checkPin(this.msisdn, pin);
        return true;
      }),
    explain,
    true,
  );
  /** Those that the customer sees, the newest first. */
  readonly shown = computed(() => this.#applyTransactionFilter());
  #isGivenUp = false;

  constructor(
    private readonly history: TransactionHistory,
    readonly msisdn: string,
  ) {}

  /** False when the customer did not give the PIN, and there is nothing else to show. */
  async load(part: Loaded<unknown> = this.transactions): Promise<boolean> {
    const { value, problem } = part;
    await part.load();
    if (!this.#isGivenUp || value || problem) return true;
    part.forget();
    return false;
  }

  /** For whoever comes back to the app: money may have come meanwhile. Nobody is asked for the PIN by that. */
  async renew(): Promise<void> {
    if (!this.transactions.value) return;
    const kept = await withKeptPin((pin) => this.history.fetchLastTransactions(this.msisdn, pin));
    // No history empties itself: whoever looks here for a payment would take it for one that has never gone.
    if (kept?.opened.transactions.length) this.transactions.hold(await this.#read(kept.opened));
  }

  async #fetch(): Promise<readonly TransactionItem[]> {
    try {
      const found = await this.#withPin((pin) => this.history.fetchLastTransactions(this.msisdn, pin));
      trackEvent('show_zmy_history');
      return await this.#read(found);
    } catch (error) {
      if (!this.#isGivenUp) trackEvent('failed_show_zmy_history', { message: String(error) });
      throw error;
    }
  }

  async #read({ transactions, services }: History): Promise<readonly TransactionItem[]> {
    this.services.value = services;
    return newestFirst(await fillContactNames(transactions));
  }

  async #withPin<T>(open: (pin: string) => Promise<T>): Promise<T> {
    this.#isGivenUp = false;
    const opened = await withPin(translate('LAST_TRANSACTIONS_PAGE.TITLE'), async (pin) => {
      const answer = await open(pin);
      await container.get(PinKeeper).remember(pin);
      return { answer };
    });
    this.#isGivenUp = !opened;
    if (!opened) throw new GivenUp('The customer has not given the PIN');
    this.proof.hold(true);
    return opened.answer;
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

function explain(error: unknown): string {
  return reasonOf(error, 'LAST_TRANSACTIONS_PAGE', 'LAST_TRANSACTIONS_PAGE.ERROR_WHILE_OPERATION');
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
