import { computed, signal } from '@preact/signals';
import { configValue } from '../../../backend/configValue';
import type { Container } from '../../../core/Container';
import { translate } from '../../../core/translations/translate';
import { TariffService } from '../../../money/tariffs/TariffService';
import { AmountEntry } from '../../../payment/amount/AmountEntry';
import { leaveForm } from '../../../payment/leaveForm';
import { ZmyAccount } from '../../../session/moneyAccount/ZmyAccount';
import { showErrorToast } from '../../../widgets/toasts/showErrorToast';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import { loadTnoConfig, type TransferReceiver } from './checkReceiver';
import { makeTransfer } from './makeTransfer';
import { limitsOf, suggestionsFor } from './roadLimits';
import { HOME_CURRENCY, type TransferOrder } from './TransferOrder';
import { type TransferFees, TransferPrice } from './TransferPrice';
import { TransferQuestions } from './TransferQuestions';
import { transferReceivers } from './transferReceivers';

/** Sends money to a phone number: first the receiver, then the amount, then the customer's yes. */
export class MobileMoneyTransferStore {
  readonly receiverChoice = transferReceivers(() => this.container.get(ZmyAccount));
  readonly #road = computed(() => this.receiverChoice.receiver.value?.road);

  readonly amountEntry = new AmountEntry(() => {
    const road = this.#road.value ?? 'home';
    return {
      limits: limitsOf(road),
      added: this.price.chargeIn(this.price.fees.value) ?? 0,
      maxLength: configValue('ZMY_P2P_AMOUNT_LENGHT', 'integer', 7),
      currency: this.selectedCurrency.value,
      suggestions: suggestionsFor(road),
    };
  });
  readonly price: TransferPrice;
  readonly questions = new TransferQuestions(this.#road);

  /** The home currency first. */
  readonly currencies = computed<readonly string[]>(() => {
    const { road, corridor } = this.receiverChoice.receiver.value ?? {};
    return [...new Set([HOME_CURRENCY, ...(road === 'abroad' ? (corridor?.currencies ?? []) : [])])];
  });
  readonly #chosenCurrency = signal<string | undefined>(undefined);
  readonly selectedCurrency = computed(() => {
    const chosen = this.#chosenCurrency.value;
    return chosen && this.currencies.value.includes(chosen) ? chosen : HOME_CURRENCY;
  });

  readonly continueDisabled = computed(() => {
    if (!this.receiverChoice.receiver.value) return !this.receiverChoice.isNumberTyped.value;
    return !this.amountEntry.isReady.value || !this.questions.areAnswered.value;
  });
  readonly dispose: () => void;
  #isSubmitting = false;

  constructor(
    private readonly container: Container,
    private readonly leavePage: () => void,
  ) {
    this.price = new TransferPrice(container.get(TariffService), this.#road, this.amountEntry.amount);
    this.dispose = this.price.follow();
  }

  /** A link may name the receiver and the amount. */
  start({ to, amount }: { to?: string; amount?: string } = {}): void {
    void this.questions.load();
    // Here already when the customer has chosen somebody.
    void loadTnoConfig();
    // For published pages that repeat a transfer: a value is fetched by being read, and then they have it at once.
    if (configValue('ENABLE_PAYMENT_RECURRENT', 'boolean', false)) {
      configValue('FREQUENCE_P2P_TRANSFERT_RECURRENT', 'list');
    }
    this.amountEntry.fillFromLink(amount);
    if (to) void this.receiverChoice.choose({ msisdn: to });
  }

  selectCurrency(code: string): void {
    this.#chosenCurrency.value = code;
  }

  /** What was meant for one person is not kept for the next. */
  clearReceiver(): void {
    this.receiverChoice.clear();
    this.amountEntry.clear();
    this.price.withCharge.value = false;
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
    const receiver = this.receiverChoice.receiver.value;
    if (!receiver) return this.receiverChoice.chooseTyped();
    const order = await this.#makeOrder(receiver);
    if (!order) return;
    const end = await makeTransfer(order);
    leaveForm(end, { empty: () => this.clearReceiver(), leavePage: this.leavePage });
  }

  /** Nothing while the amount won't do, or without a known fee. Abroad the quote tells it. */
  async #makeOrder(receiver: TransferReceiver): Promise<TransferOrder | undefined> {
    const isAbroad = receiver.road === 'abroad';
    if (!this.amountEntry.take()) return undefined;
    const fees = isAbroad ? { transferFee: 0 } : await this.#settleFees();
    // With the withdrawal fee it may have become too much.
    const amount = this.amountEntry.take();
    if (!amount) return undefined;
    if (fees.transferFee === undefined) {
      showErrorToast(translate('TRANSFERT_PAGE.UNKNOWN_FEES'));
      return undefined;
    }
    return {
      receiver,
      amount,
      currency: this.selectedCurrency.value,
      reason: this.questions.transferReason,
      transferFee: fees.transferFee,
      operationFee: this.price.chargeIn(fees),
    };
  }

  /** Once a fee is shown the price list is there, and no time passes in which the form could change. */
  #settleFees(): Promise<TransferFees> {
    const isKnown = this.price.fees.value.transferFee !== undefined;
    return isKnown ? this.price.workOut() : whileWaiting(() => this.price.workOut());
  }
}
