import { computed, effect, signal, untracked } from '@preact/signals';
import type { Container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { SettingsStore } from '../../../core/SettingsStore';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { HOME_CORRIDOR } from '../../../widgets/contacts/corridors';
import type { AmountSuggestion } from '../../../widgets/format/amountSuggestions';
import { groupAmount } from '../../../widgets/format/moneyInputFormatter';
import { showErrorToast } from '../../../widgets/toasts/showErrorToast';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import { ZmyAccount } from '../../accounts/account/ZmyAccount';
import { TariffService } from '../../accounts/tariffs/TariffService';
import type { PaymentEnd } from '../../operations/PaymentEnd';
import type { Receiver, Road } from '../receiver/Receiver';
import { refreshFundsChoices } from './fundsChoices';
import { makeTransfer } from './makeTransfer';
import { ReceiverStore } from './ReceiverStore';
import { limitsOf, suggestionsFor } from './roadLimits';
import { HOME_CURRENCY, type TransferOrder } from './TransferOrder';
import { TransferQuestions } from './TransferQuestions';
import { findTransferCost, type PriceTerms, type TransferCost } from './transferCost';

/** Also while it is being typed: "5." */
const PLAIN_AMOUNT = /^(\d+\.?|\d*\.\d{1,2})$/;

/** Sends money to a phone number: first the receiver, then the amount, then the customer's yes. */
export class MoneyTransferStore {
  readonly receiver: ReceiverStore;
  /** As the field shows it: "1 500". */
  readonly amountText = signal('');
  readonly chosenCurrency = signal<string | undefined>(undefined);
  readonly paysWithdrawal = signal(false);
  /** Nothing while it is being worked out, or when it can't be. */
  readonly cost = signal<TransferCost | undefined>(undefined);
  /** Until it is changed. */
  readonly isAmountWrong = computed(() => this.amountText.value === this.#refusedAmount.value);
  readonly #refusedAmount = signal<string | undefined>(undefined);

  readonly #road = computed(() => this.receiver.accepted.value?.road);
  readonly questions = new TransferQuestions(this.#road);
  readonly #amountDigits = computed(() => this.amountText.value.replace(/\s/g, ''));
  /** Nothing when the text is no amount of money. */
  readonly amount = computed(() => {
    const digits = this.#amountDigits.value;
    return PLAIN_AMOUNT.test(digits) && Number(digits) > 0 ? Number(digits) : undefined;
  });

  /** The home currency first. */
  readonly currencies = computed<readonly string[]>(() => {
    const { road, corridor } = this.receiver.accepted.value ?? {};
    return [...new Set([HOME_CURRENCY, ...(road === 'abroad' ? (corridor?.currencies ?? []) : [])])];
  });
  readonly currency = computed(() => {
    const chosen = this.chosenCurrency.value;
    return chosen && this.currencies.value.includes(chosen) ? chosen : HOME_CURRENCY;
  });
  readonly limits = computed(() => this.#road.value && limitsOf(this.#road.value));
  readonly #payableAmount = computed(() => {
    const amount = this.amount.value;
    const { min = 0, max = Number.POSITIVE_INFINITY } = this.limits.value ?? {};
    return amount !== undefined && min <= amount && amount <= max ? amount : undefined;
  });
  readonly suggestions = computed(() =>
    this.#road.value ? suggestionsFor(this.#road.value, this.currency.value) : [],
  );

  readonly mayContinue = computed(() => {
    if (!this.receiver.accepted.value) return this.receiver.isNumberTyped.value;
    return !['', '0'].includes(this.#amountDigits.value) && this.questions.areAnswered.value;
  });

  readonly dispose: () => void;
  readonly #tariffs: TariffService;
  readonly #settings: SettingsStore;
  #isSubmitting = false;
  #newestPrice = 0;

  constructor(
    container: Container,
    private readonly leavePage: () => void,
  ) {
    this.receiver = new ReceiverStore(container.get(ZmyAccount), container.get(StoreData));
    this.#tariffs = container.get(TariffService);
    this.#settings = container.get(SettingsStore);
    this.dispose = effect(() => {
      const terms = [this.#road.value, this.#payableAmount.value, this.paysWithdrawal.value] as const;
      untracked(() => void this.#showCost(...terms));
    });
  }

  /** A link may name the receiver and the amount. */
  start(to?: string, amount?: string): void {
    void refreshFundsChoices();
    // A field that refuses letters could not get rid of them either.
    if (amount && PLAIN_AMOUNT.test(amount)) this.amountText.value = groupAmount(amount);
    if (to) void this.receiver.chooseNumber(to);
  }

  selectSuggestion({ value }: AmountSuggestion): void {
    this.amountText.value = groupAmount(String(value));
  }

  clearReceiver(): void {
    this.receiver.clear();
    this.amountText.value = '';
    this.paysWithdrawal.value = false;
    this.chosenCurrency.value = undefined;
    this.questions.answers.IRT_REASONS.value = undefined;
  }

  /** Further taps are ignored until the transfer has ended one way or another: money goes once. */
  async submit(): Promise<void> {
    if (this.#isSubmitting) return;
    this.#isSubmitting = true;
    try {
      await this.#continue();
    } finally {
      this.#isSubmitting = false;
    }
  }

  async #continue(): Promise<void> {
    const receiver = this.receiver.accepted.value;
    if (!receiver) return this.receiver.chooseNumber(this.receiver.typed.value);
    const amount = this.#payableAmount.value;
    if (amount === undefined) {
      this.#refusedAmount.value = this.amountText.value;
      return;
    }
    const order = await this.#makeOrder(receiver, amount);
    if (order) this.#conclude(await makeTransfer(order));
  }

  /** Works the fee out anew, so that it belongs to this very amount. Nothing without a known fee: the quote tells it abroad. */
  async #makeOrder(receiver: Receiver, amount: number): Promise<TransferOrder | undefined> {
    const order = { receiver, amount, currency: this.currency.value, reason: this.questions.reason };
    const { road } = receiver;
    if (road === 'abroad') return { ...order, fee: 0, withdrawalFee: 0 };
    const paysWithdrawal = this.paysWithdrawal.value;
    const findCost = () => this.#findCost(road, amount, paysWithdrawal);
    // Once a fee is shown the price list is there, and no time passes in which the form could change.
    const cost = await (this.cost.value ? findCost() : whileWaiting(findCost));
    if (!cost) {
      showErrorToast(translate('TRANSFERT_PAGE.UNKNOWN_FEES'));
      return undefined;
    }
    return { ...order, fee: cost.fee, withdrawalFee: paysWithdrawal ? cost.withdrawalFee : 0 };
  }

  /** After an unknown end too, sending again has to begin anew. */
  #conclude(end: PaymentEnd): void {
    if (end === 'refused' || end === 'cancelled') return;
    if (end === 'sent' && this.#settings.appSettings.leftPageAfterOperation) this.leavePage();
    else this.#reset();
  }

  #reset(): void {
    this.clearReceiver();
    this.receiver.selectCorridor(HOME_CORRIDOR.initial);
  }

  async #showCost(
    road: Road | undefined,
    amount: number | undefined,
    paysWithdrawal: boolean,
  ): Promise<void> {
    const price = ++this.#newestPrice;
    const isPriced = road && road !== 'abroad' && amount;
    const cost = isPriced ? await this.#findCost(road, amount, paysWithdrawal) : undefined;
    if (price === this.#newestPrice) this.cost.value = cost;
  }

  async #findCost(...terms: PriceTerms): Promise<TransferCost | undefined> {
    try {
      return await findTransferCost(this.#tariffs, ...terms);
    } catch (error) {
      debugLog('The fee of a transfer is unknown', error);
      return undefined;
    }
  }
}
