import { configValue } from '../../../backend/configValue';
import { container } from '../../../core/Container';
import type { Texts } from '../../../core/navigation/route';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { AmountEntry } from '../../../payment/amount/AmountEntry';
import { leaveForm } from '../../../payment/leaveForm';
import { ReceiverChoice } from '../../../payment/receiver/ReceiverChoice';
import type { AirtimeForm } from './airtimeForms';

/** Whose line gets how much. */
export class AirtimeStore {
  readonly receiverChoice: ReceiverChoice;
  readonly amountEntry: AmountEntry;
  #isFromAssistant = false;

  constructor(
    readonly form: AirtimeForm,
    private readonly leavePage: () => void,
  ) {
    this.receiverChoice = new ReceiverChoice(() => ({
      favoritesKey: form.favKey,
      numberPattern: form.numberPattern(),
      takesMyself: form.takesMyself,
      length: form.length,
      check: (receiver) =>
        new RegExp(form.numberPattern()).test(receiver.msisdn) ? receiver : translate(form.wrongNumber),
    }));
    this.amountEntry = new AmountEntry(() => ({
      limits: form.limits(),
      suggestions: form.suggestions(),
      isWhole: true,
      maxLength: form.maxLength?.() ?? configValue('TELCO_P2P_AMOUNT_LENGHT', 'integer', 6),
    }));
  }

  /** A link may name the receiver; one that buys also the amount: then only the customer's yes is missing. */
  async start(link: Texts, isInSight = () => true): Promise<void> {
    const { isGift, takesMyself } = this.form;
    // Fetched while the form is filled in: without a connection nobody could say later whether a PIN is wanted.
    configValue('PIN_P2P', 'boolean');
    this.#isFromAssistant = link._bot === 'true';
    const ownNumber = this.#isFromAssistant && takesMyself && container.get(StoreData).ownNumber;
    const to = link.to || ownNumber;
    if (!to) return;
    const receiver = await this.receiverChoice.choose({ msisdn: to });
    if (isGift || !receiver || !isInSight()) return;
    if (this.amountEntry.fillFromLink(link.amount)) await this.submit();
  }

  async submit(): Promise<void> {
    const receiver = this.receiverChoice.receiver.peek();
    const amount = this.amountEntry.take();
    if (!receiver || !amount) return;
    const end = await this.form.send({ receiver, amount, form: this.form, leave: () => this.#leave() });
    leaveForm(end, { empty: () => this.clear() });
  }

  clear(): void {
    this.receiverChoice.clear();
    this.amountEntry.clear();
  }

  /** Whoever comes from the assistant goes on there; the form is empty for all others. */
  #leave(): void {
    if (this.#isFromAssistant) this.leavePage();
  }
}
