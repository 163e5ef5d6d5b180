import { computed, effect, signal, untracked } from '@preact/signals';
import { configValue } from '../../../backend/configValue';
import type { Container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { SettingsStore } from '../../../core/SettingsStore';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { tryParseNumber } from '../../../core/values/tryParseNumber';
import { AmountEntry, type AmountRules } from '../../../payment/amount/AmountEntry';
import type { PaymentEnd } from '../../../payment/Payment';
import { homeCorridor } from '../../../widgets/contacts/corridors';
import { showErrorToast } from '../../../widgets/toasts/showErrorToast';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import { ZmyAccount } from '../../accounts/account/ZmyAccount';
import { TariffService } from '../../accounts/tariffs/TariffService';
import { loadTnoConfig } from '../receiver/numberPatterns';
import type { Receiver, Road } from '../receiver/Receiver';
import { refreshFundsChoices } from './fundsChoices';
import { loadTransferFees, type PriceTerms, type TransferFees } from './loadTransferFees';
import { makeTransfer } from './makeTransfer';
import { ReceiverStore } from './ReceiverStore';
import { limitsOf, suggestionsFor } from './roadLimits';
import { HOME_CURRENCY, type TransferOrder } from './TransferOrder';
import { TransferQuestions } from './TransferQuestions';

/** Sends money to a phone number: first the receiver, then the amount, then the customer's yes. */
export class MobileMoneyTransferStore {
  readonly receiver: ReceiverStore;
  readonly amountEntry = new AmountEntry(() => this.#amountRules.value);
  readonly #chosenCurrency = signal<string | undefined>(undefined);
  readonly withCharge = signal(false);
  /** Nothing while it is being worked out, or when it can't be. */
  readonly fees = signal<TransferFees | undefined>(undefined);

  readonly #road = computed(() => this.receiver.confirmedReceiver.value?.road);
  readonly questions = new TransferQuestions(this.#road);

  /** The home currency first. */
  readonly currencies = computed<readonly string[]>(() => {
    const { road, corridor } = this.receiver.confirmedReceiver.value ?? {};
    return [...new Set([HOME_CURRENCY, ...(road === 'abroad' ? (corridor?.currencies ?? []) : [])])];
  });
  readonly selectedCurrency = computed(() => {
    const chosen = this.#chosenCurrency.value;
    return chosen && this.currencies.value.includes(chosen) ? chosen : HOME_CURRENCY;
  });
  readonly #amountRules = computed<AmountRules>(() => {
    const road = this.#road.value ?? 'home';
    return {
      limits: limitsOf(road),
      added: this.withCharge.value ? this.fees.value?.operationFee : 0,
      maxLength: configValue('ZMY_P2P_AMOUNT_LENGHT', 'integer', 7),
      currency: this.selectedCurrency.value,
      suggestions: suggestionsFor(road),
    };
  });

  readonly continueDisabled = computed(() => {
    if (!this.receiver.confirmedReceiver.value) return !this.receiver.isNumberTyped.value;
    return !this.amountEntry.isReady.value || !this.questions.areAnswered.value;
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
      const terms = [this.#road.value, this.amountEntry.amount.value, this.withCharge.value] as const;
      untracked(() => void this.#showFees(...terms));
    });
  }

  /** A link may name the receiver and the amount. */
  start(routeTo?: string, routeAmount?: string): void {
    void refreshFundsChoices();
    // Here already when the customer has chosen somebody.
    void loadTnoConfig();
    const amount = tryParseNumber(routeAmount ?? '') ?? 0;
    if (amount > 0) this.amountEntry.fill(amount);
    if (routeTo) void this.receiver.chooseNumber(routeTo);
  }

  selectCurrency(code: string): void {
    this.#chosenCurrency.value = code;
  }

  clearReceiver(): void {
    this.receiver.clear();
    this.amountEntry.clear();
    this.withCharge.value = false;
    this.#chosenCurrency.value = undefined;
    this.questions.answers.IRT_REASONS.value = undefined;
  }

  /** Further taps are ignored until the transfer has ended one way or another: money goes once. */
  async submitMoneyTransfer(): Promise<void> {
    if (this.#isSubmitting) return;
    this.#isSubmitting = true;
    try {
      await this.#continue();
    } finally {
      this.#isSubmitting = false;
    }
  }

  async #continue(): Promise<void> {
    const receiver = this.receiver.confirmedReceiver.value;
    if (!receiver) return this.receiver.chooseNumber(this.receiver.receiverInput.value);
    const amount = this.amountEntry.take();
    const order = amount && (await this.#makeOrder(receiver, amount));
    if (order) this.#afterTransferRecap(await makeTransfer(order));
  }

  /** Works the fee out anew, so that it belongs to this very amount. Nothing without a known fee: the quote tells it abroad. */
  async #makeOrder(receiver: Receiver, amount: number): Promise<TransferOrder | undefined> {
    const order = {
      receiver,
      amount,
      currency: this.selectedCurrency.value,
      reason: this.questions.transferReason,
    };
    const { road } = receiver;
    if (road === 'abroad') return { ...order, transferFee: 0, operationFee: 0 };
    const withCharge = this.withCharge.value;
    const findFees = () => this.#findFees(road, amount, withCharge);
    // Once a fee is shown the price list is there, and no time passes in which the form could change.
    const fees = await (this.fees.value ? findFees() : whileWaiting(findFees));
    if (!fees) {
      showErrorToast(translate('TRANSFERT_PAGE.UNKNOWN_FEES'));
      return undefined;
    }
    return { ...order, ...fees, operationFee: withCharge ? fees.operationFee : 0 };
  }

  /** After an unknown end too, sending again has to begin anew. */
  #afterTransferRecap(end: PaymentEnd): void {
    if (end === 'refused' || end === 'cancelled') return;
    if (end === 'sent' && this.#settings.appSettings.leftPageAfterOperation) this.leavePage();
    else this.#resetTransferForm();
  }

  #resetTransferForm(): void {
    this.clearReceiver();
    this.receiver.selectCorridor(homeCorridor.initial);
  }

  async #showFees(road: Road | undefined, amount: number | undefined, withCharge: boolean): Promise<void> {
    const price = ++this.#newestPrice;
    const isPriced = road && road !== 'abroad' && amount;
    const fees = isPriced ? await this.#findFees(road, amount, withCharge) : undefined;
    if (price === this.#newestPrice) this.fees.value = fees;
  }

  async #findFees(...terms: PriceTerms): Promise<TransferFees | undefined> {
    try {
      return await loadTransferFees(this.#tariffs, ...terms);
    } catch (error) {
      debugLog('The fee of a transfer is unknown', error);
      return undefined;
    }
  }
}
