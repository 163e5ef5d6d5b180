import { batch, computed, signal } from '@preact/signals';
import type { Container } from '../../../../core/Container';
import { StoreData } from '../../../../core/StoreData';
import { translate } from '../../../../core/translations/translate';
import { MainAccountStore } from '../../../../money/balances/MainAccountStore';
import { WalletService } from '../../../../money/balances/WalletService';
import { AmountEntry } from '../../../../payment/amount/AmountEntry';
import { leaveForm } from '../../../../payment/leaveForm';
import { pay } from '../../../../payment/pay';
import { PinKeeper } from '../../../../session/pin/PinKeeper';
import { showErrorDialog } from '../../../../widgets/dialogs/showErrorDialog';
import { suggestedAmounts } from '../../../../widgets/format/amountSuggestions';
import { whileWaiting } from '../../../../widgets/wait/showPleaseWait';
import { type BankAccount, isWallet, walletAccount } from '../BankAccount';
import { BankRepository } from '../BankRepository';
import { type Ends, sumsOf } from './BankTransfer';
import { bankTransferPayment } from './bankTransferPayment';
import { findCharge } from './findCharge';
import { forgetChargeSetting, loadChargeSetting } from './loadChargeSetting';

type Step = 'from' | 'to' | 'amount';

/** Moves money between a bank and the wallet: asks where it comes from, where it goes, and how much. */
export class BankOperationStore {
  /** An account that the banks no longer name, once they answer, is chosen anew. */
  readonly step = computed<Step>(() => {
    const step = this.#step.value;
    const isGone = step === 'amount' ? !this.ends.value : step === 'to' && !this.from.value;
    return isGone ? 'from' : step;
  });
  readonly amountEntry = new AmountEntry(() => ({
    maxLength: 16,
    suggestions: suggestedAmounts('B2W_SUGGESTIONS_AMOUNT'),
  }));
  readonly bankAccounts;
  readonly #step = signal<Step>('from');
  readonly #storeData: StoreData;
  readonly #pinKeeper: PinKeeper;
  readonly #mainAccount: MainAccountStore;
  /** Their keys: what is known of an account may change while the customer chooses. */
  readonly #chosen = signal<{ from?: string; to?: string }>({});

  /** Nothing until the PIN has been accepted and all of them are here. */
  readonly #all = computed<readonly BankAccount[] | undefined>(() => {
    const atBanks = this.bankAccounts.value;
    if (!atBanks || !this.#mainAccount.accounts.value.length) return undefined;
    return [walletAccount(this.#storeData.ownNumber), ...atBanks];
  });
  readonly from = computed(() => this.#all.value?.find(({ key }) => key === this.#chosen.value.from));
  readonly to = computed(() => this.#all.value?.find(({ key }) => key === this.#chosen.value.to));

  /** Where money from the chosen account can go. */
  readonly #targets = computed(() => {
    const from = this.from.value;
    return from && this.#all.value?.filter((each) => isWallet(each) !== isWallet(from));
  });

  /** Those to choose from in this step. */
  readonly accounts = computed(() => (this.step.value === 'from' ? this.#all : this.#targets).value);

  /** Nothing while one of them is missing. */
  readonly ends = computed<Ends | undefined>(() => {
    const [from, to] = [this.from.value, this.to.value];
    return from && to && { from, to };
  });

  readonly continueDisabled = computed(() => {
    const step = this.step.value;
    return step === 'amount' ? !this.ends.value || !this.amountEntry.isReady.value : !this[step].value;
  });

  constructor(container: Container) {
    this.#storeData = container.get(StoreData);
    this.#pinKeeper = container.get(PinKeeper);
    this.bankAccounts = container.get(BankRepository).bankAccounts();
    this.#mainAccount = new MainAccountStore(this.#storeData, container.get(WalletService));
  }

  /** Answers what stands in the way, as a text for the customer. */
  async open(pin: string): Promise<string | undefined> {
    const isLoaded = this.bankAccounts.load({ showNow: true });
    const opened = await this.#mainAccount.loadWallets(pin);
    if (opened.type === 'failed') return opened.message;
    await this.#pinKeeper.remember(pin);
    // Accounts that are known from the last visit need not wait for the banks.
    if (this.bankAccounts.value?.length) return undefined;
    await isLoaded;
    return this.bankAccounts.problem;
  }

  choose({ key }: BankAccount): void {
    const step = this.step.peek();
    if (step === 'amount') return;
    batch(() => {
      this.#step.value = step;
      this.#chosen.value = { ...this.#chosen.peek(), [step]: key };
      // It was meant for the accounts from before.
      this.amountEntry.clear();
    });
  }

  async goOn(): Promise<void> {
    const step = this.step.peek();
    if (step !== 'amount' && !this[step].peek()) return;
    // Else the choice that is completed here would bring back the step from before the account was gone.
    this.#step.value = step;
    if (step === 'from') this.#chosen.value = { ...this.#chosen.peek(), to: this.#onlyTarget?.key };
    const [from, to] = [this.from.peek(), this.to.peek()];
    const closed = [from, to].find((account) => account?.bank.isAvailable === false);
    if (closed) {
      const params = { BANK: closed.bank.name };
      await showErrorDialog(translate('FINANCIAL_SERVICES.BANK_UNAVAILABLE', { params }));
    } else if (step === 'amount') await this.#submit();
    else if (to) this.#askHowMuch();
    else this.#step.value = 'to';
  }

  get hasStepBack(): boolean {
    return this.step.value !== 'from';
  }

  goBack(): void {
    this.#step.value = this.step.peek() === 'amount' && !this.#onlyTarget ? 'to' : 'from';
  }

  /** Where there is no choice, nobody is asked. */
  get #onlyTarget(): BankAccount | undefined {
    const [only, ...others] = this.#targets.peek() ?? [];
    return others.length ? undefined : only;
  }

  #askHowMuch(): void {
    this.#step.value = 'amount';
    void loadChargeSetting();
  }

  async #submit(): Promise<void> {
    const [ends, amount] = [this.ends.peek(), this.amountEntry.take()];
    if (!ends || !amount) return;
    const charge = await whileWaiting(() => findCharge(ends, amount));
    const transfer = { ...ends, amount, ...charge };
    if (sumsOf(transfer).total <= 0) {
      await showErrorDialog(translate('FINANCIAL_SERVICES.FEES_TOO_HIGH'));
      return;
    }
    const end = await pay(bankTransferPayment(transfer));
    if (end === 'refused') {
      // A bank may have closed, or an account may no longer be linked.
      forgetChargeSetting();
      void this.bankAccounts.load({ showNow: true });
    }
    leaveForm(end, { empty: () => this.amountEntry.clear() });
  }
}
