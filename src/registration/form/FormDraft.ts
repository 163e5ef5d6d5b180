import { effect } from '@preact/signals';
import { Kept } from '../../core/Kept';
import type { StoreData } from '../../core/StoreData';
import { Debouncer } from '../../core/values/Debouncer';
import { type Fields, fieldsOf, numberOf, textOf } from '../../core/values/fieldReaders';
import { type Question, type RegistrationForm, Step } from './RegistrationForm';

const keptDraft = new Kept('registrationDraft', fieldsOf);
const PAUSE_MS = 500;

/**
 * What has been typed or scanned into the form: a phone with little memory may end the app while its owner looks
 * something up. It goes when the form is left. Photos are taken anew, and what the back end knows is asked for again.
 */
export class FormDraft {
  #pause = new Debouncer(PAUSE_MS);
  #stop: (() => void) | undefined;

  constructor(
    private readonly form: RegistrationForm,
    private readonly storeData: StoreData,
  ) {}

  /** Whether the last run has left something for this form. */
  get isLeft(): boolean {
    return keptDraft.in(this.storeData).isSubscription === this.form.isSubscription;
  }

  /** What somebody has typed or scanned so far. */
  get typed(): Fields {
    const { answers } = this.form;
    const own = (Object.keys(answers) as Question[]).filter((question) => this.form.isOwnAnswer(question));
    return Object.fromEntries(own.map((question) => [question, answers[question].text.value]));
  }

  /** Notes whatever is answered from now on. Until then the last draft stays: its owner may give the PIN at the next start. */
  follow(): void {
    const { isSubscription, steps } = this.form;
    let isNew = false;
    this.#stop?.();
    this.#stop = effect(() => {
      const draft = { isSubscription, step: steps.current.value, answers: this.typed };
      if (isNew) this.#pause.debounce(() => this.storeData.keepForCustomer(keptDraft.as(draft)));
      isNew = true;
    });
  }

  end(): void {
    if (!this.#stop) return;
    this.#stop();
    this.#pause.cancelDebounce();
    this.forget();
  }

  forget(): void {
    void this.storeData.keepForCustomer(keptDraft.as(null));
  }

  /**
   * Over what the back end knows, which stays wherever nobody has given an answer. Whatever has been typed since is newer
   * still.
   */
  takeUp(typed: Fields): void {
    const { step, answers } = this.isLeft ? keptDraft.in(this.storeData) : {};
    const given = { ...fieldsOf(answers), ...typed };
    const country = textOf(given.nationality);
    const isOther = country !== this.form.answers.nationality.text.peek();
    if (country && isOther) this.form.chooseNationality(country);
    if (this.form.isOtherDocument(given)) this.form.forgetNumberAndDates();
    for (const question of Object.keys(this.form.answers) as Question[]) {
      const { text, isChosen } = this.form.answers[question];
      const answer = textOf(given[question]) ?? '';
      // A choice is also empty while its list is late.
      const isEmptied = question in given && !isChosen;
      if (answer || isEmptied) text.value = answer;
    }
    // The kind of document went with the nationality. Where the back end knows none, the number may be of another.
    const hasKind = this.form.answers.documentType.text.peek() || this.form.isOwnAnswer('documentType');
    if (country && isOther && !hasKind && this.form.isOwnAnswer('idnumber')) this.form.forgetNumberAndDates();
    // Whoever has begun anew stays there. The first photos may be asked for at the contact's step.
    if (Object.keys(typed).length) return;
    this.form.steps.show(Math.min(numberOf(step) ?? 0, Step.CONTACT));
  }
}
