import { computed, signal } from '@preact/signals';
import type { Container } from '../../../../core/Container';
import { plainCode } from '../../../../core/values/plainCode';
import { TariffService } from '../../../../money/tariffs/TariffService';
import { AmountEntry } from '../../../../payment/amount/AmountEntry';
import { AmountFee } from '../../../../payment/amount/AmountFee';
import { leaveForm } from '../../../../payment/leaveForm';
import { pay } from '../../../../payment/pay';
import type { FavoriteItem } from '../../../../widgets/favorites/FavoriteItem';
import { suggestedAmounts } from '../../../../widgets/format/amountSuggestions';
import { offeredAnswer } from '../../../transfers/money/fundsChoices';
import { partnerTransferPayment } from './partnerTransferPayment';

/** Sends money to an account at the operator's own partner bank: asks which one, then how much and what for. */
export class PartnerTransferStore {
  /** As the field shows it. */
  readonly typedAccount = signal('');
  readonly accountNumber = computed(() => plainCode(this.typedAccount.value));
  /** What the customer calls the account; "" for one that was typed. */
  readonly accountName = signal('');
  readonly isAccountChosen = signal(false);
  /** Whom the amount is meant for. */
  #payee = '';

  readonly amountEntry = new AmountEntry(() => ({
    suggestions: suggestedAmounts('B2W_SUGGESTIONS_AMOUNT'),
  }));
  readonly fee: AmountFee;
  readonly sourceOfFunds = signal<string | undefined>(undefined);
  readonly purposeOfFunds = signal<string | undefined>(undefined);

  /** Nothing while an answer is missing. */
  readonly #funds = computed(() => {
    const sourceOfFunds = offeredAnswer('SOURCE_OF_FUNDS', this.sourceOfFunds.value);
    const purposeOfFunds = offeredAnswer('PURPOSE_OF_FUNDS', this.purposeOfFunds.value);
    return sourceOfFunds && purposeOfFunds ? { sourceOfFunds, purposeOfFunds } : undefined;
  });

  readonly continueDisabled = computed(() => {
    if (!this.isAccountChosen.value) return !this.accountNumber.value;
    return !this.amountEntry.isReady.value || !this.#funds.value;
  });
  readonly dispose: () => void;

  constructor(container: Container) {
    this.fee = new AmountFee(container.get(TariffService), this.amountEntry.amount, ['W2B', 'Botswana']);
    this.dispose = this.fee.dispose;
  }

  pick({ value, name }: FavoriteItem): void {
    this.typedAccount.value = value;
    this.accountName.value = name;
  }

  async goOn(): Promise<void> {
    if (this.isAccountChosen.peek()) await this.#submit();
    else this.#chooseAccount();
  }

  get hasStepBack(): boolean {
    return this.isAccountChosen.value;
  }

  goBack(): void {
    this.isAccountChosen.value = false;
  }

  /** An amount goes with its account: the next one starts without. */
  #chooseAccount(): void {
    const account = this.accountNumber.peek();
    if (account !== this.#payee) this.amountEntry.clear();
    this.#payee = account;
    this.isAccountChosen.value = true;
  }

  async #submit(): Promise<void> {
    const amount = this.amountEntry.take();
    const funds = this.#funds.peek();
    if (!amount || !funds) return;
    const end = await pay(
      partnerTransferPayment({
        accountNumber: this.accountNumber.peek(),
        accountName: this.accountName.peek(),
        amount,
        fees: await this.fee.take(),
        ...funds,
      }),
    );
    leaveForm(end, { empty: () => this.amountEntry.clear() });
  }
}
