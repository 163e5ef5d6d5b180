import { computed, type ReadonlySignal, signal } from '@preact/signals';
import { translate } from '../../core/translations/translate';
import { addMoney } from '../../core/values/addMoney';
import { tryParseNumber } from '../../core/values/tryParseNumber';
import { amountFault, amountInputText, amountSigns, readAmount } from '../../widgets/format/amountInput';
import { formatMoney } from '../../widgets/format/formatMoney';

/** The smallest and the largest amount, in the home currency. */
export interface AmountLimits {
  minAmount: number;
  maxAmount: number;
}

/** What a page asks of an amount. */
export interface AmountRules {
  limits?: AmountLimits;
  /** What the paying account holds. */
  balance?: number;
  /** Sent on top of what is typed, such as a fee that the sender takes over. It counts towards limits and balance. */
  added?: number;
  /** Takes no decimals, even where the operator lets customers name some. */
  isWhole?: true;
  /** Digits and decimal sign together. */
  maxLength?: number;
  /** An ISO 4217 code; the home currency when absent. */
  currency?: string;
  /** Usual amounts, each one tap away. */
  suggestions?: readonly number[];
}

/** How much the customer wants to pay. `AmountField` shows it. */
export class AmountEntry {
  /** As the field shows it: "1 500". */
  readonly text = signal('');
  readonly rules: ReadonlySignal<AmountRules>;
  readonly #triedText = signal<string | undefined>(undefined);

  /** Nothing while the field holds none. It may still break a rule. */
  readonly amount = computed(() => (this.#fault.value ? undefined : readAmount(this.text.value)));

  /** What is wrong, told beneath the field. That more is needed is told at "continue" only: the customer may still be typing. */
  readonly error = computed(() => {
    const isTried = this.#triedText.value === this.text.value;
    return this.#fault.value ?? this.#excess.value ?? (isTried ? this.#shortfall.value : undefined);
  });

  /** Whether "continue" has anything to do. */
  readonly isReady = computed(() => this.amount.value !== undefined && !this.error.value);

  readonly #fault = computed(() => {
    const { isWhole, maxLength = Number.POSITIVE_INFINITY } = this.rules.value;
    const isTooLong = amountSigns(this.text.value).length > maxLength;
    return amountFault(this.text.value, isWhole) ?? (isTooLong ? translate('AMOUNT_TOO_LONG') : undefined);
  });

  readonly #excess = computed(() => {
    const { limits, balance = Number.POSITIVE_INFINITY, added = 0 } = this.rules.value;
    const amount = this.amount.value ?? 0;
    const total = addMoney(amount, added);
    if (total > balance) return translate('TRANSFERT_PAGE.SUB_ACCOUNT_LOW_BALANCE');
    if (!limits || total <= limits.maxAmount) return undefined;
    return amount > limits.maxAmount
      ? limitsText(limits, 'TRANSFERT_PAGE.PLEASE_CHOOSE_BETWEEN')
      : translate('AMOUNT_WITH_FEES_TOO_HIGH', { params: { MAX: formatMoney(limits.maxAmount) } });
  });

  readonly #shortfall = computed(() => {
    const { limits } = this.rules.value;
    const isTooLittle = limits && (this.amount.value ?? 0) < limits.minAmount;
    return isTooLittle ? limitsText(limits, 'TRANSFERT_PAGE.PLEASE_CHOOSE_BETWEEN') : undefined;
  });

  /** The rules may read signals: they hold for whoever gets the money now. */
  constructor(rules: () => AmountRules) {
    this.rules = computed(rules);
  }

  /** For "continue": the amount, or nothing, and the field tells why. */
  take(): number | undefined {
    this.#triedText.value = this.text.value;
    return this.isReady.value ? this.amount.value : undefined;
  }

  fill(amount: number): void {
    this.text.value = amountInputText(amount);
  }

  /** "5 000", say. Answers whether the link names an amount. */
  fillFromLink(given = ''): boolean {
    const amount = tryParseNumber(given.replace(/\s+/g, '')) ?? 0;
    if (amount > 0) this.fill(amount);
    return amount > 0;
  }

  clear(): void {
    this.text.value = '';
    this.#triedText.value = undefined;
  }
}

export function limitsText({ minAmount, maxAmount }: AmountLimits, key = 'BETWEEN'): string {
  return translate(key, { params: { MIN: formatMoney(minAmount), MAX: formatMoney(maxAmount) } });
}
