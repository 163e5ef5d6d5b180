import { computed } from '@preact/signals';
import type { Texts } from '../../core/navigation/route';
import type { ActionButtonRowProps } from '../../widgets/sheets/ActionButtonRow';
import { AmountEntry } from '../amount/AmountEntry';
import type { Payee } from './Payee';
import { PayeeChoice, type PayeeRules } from './PayeeChoice';

interface PayeeFormRules extends Omit<PayeeRules, 'onChange'>, Partial<Pick<PayeeRules, 'onChange'>> {
  /** Takes no decimals. */
  isWhole?: true;
}

/** Who is paid, by a code, and how much. `PayeeStep` shows it. */
export class PayeeForm {
  readonly payee: PayeeChoice;
  readonly amountEntry: AmountEntry;
  /** Whether "continue" has anything to do. */
  readonly isReady = computed(
    () => Boolean(this.payee.code.value) && !this.payee.problem.value && this.amountEntry.isReady.value,
  );

  /** What was meant for one payee is not kept for the next: `onChange` forgets what the form doesn't know of. */
  constructor({ onChange, isWhole, ...rules }: PayeeFormRules) {
    this.amountEntry = new AmountEntry(() => ({ isWhole, maxLength: 16 }));
    this.payee = new PayeeChoice({
      ...rules,
      onChange: () => {
        this.amountEntry.clear();
        onChange?.();
      },
    });
  }

  /**
   * Takes what a link names, but for whose code it is: anybody can write a link. Answers whether that is all: then the
   * payment begins at once.
   */
  fill({ to, amount }: Texts): boolean {
    if (to) this.payee.enter(to);
    return this.amountEntry.fillFromLink(amount) && Boolean(to);
  }

  /** For "continue": nothing while something is missing, or where the code is paid on another page. */
  async take(): Promise<{ payee: Payee; amount: number } | undefined> {
    const amount = this.amountEntry.take();
    const payee = amount && (await this.payee.take());
    return amount && payee ? { amount, payee } : undefined;
  }

  clear(): void {
    this.payee.clear();
    this.amountEntry.clear();
  }

  /** What stands at the foot of the page. */
  barFor(onContinue: () => unknown, continueDisabled = !this.isReady.value): ActionButtonRowProps {
    if (this.payee.isScanning.value) return { buttons: 'back' };
    return { continueDisabled, onContinue };
  }
}
