import { signal } from '@preact/signals';
import { translate } from '../../core/translations/translate';

interface AnswerOptions {
  /** May stay empty. */
  isOptional?: boolean;
  /** What an answer has to be besides there. */
  accepts?: (text: string) => boolean;
}

/** What somebody has typed, picked or chosen in answer to one question of a form. */
export class Answer {
  readonly text = signal('');
  readonly isOptional: boolean;
  readonly #accepts: (text: string) => boolean;
  readonly #wasChecked = signal(false);

  constructor(
    /** The key of its label. */
    readonly label: string,
    { isOptional = false, accepts = () => true }: AnswerOptions = {},
  ) {
    this.isOptional = isOptional;
    this.#accepts = accepts;
  }

  /** Without the blank that phones put behind what they complete. */
  get given(): string {
    return this.text.value.trim();
  }

  get isGood(): boolean {
    return this.given ? this.#accepts(this.given) : this.isOptional;
  }

  /** Nobody is corrected before going on. */
  get problem(): string | null {
    if (!this.#wasChecked.value || this.isGood) return null;
    return this.given
      ? translate('SELF_SUBSCRIPTION.FORM_VALIDATION') + translate(this.label)
      : translate('SELF_SUBSCRIPTION.TO_FILL_IN');
  }

  check(): boolean {
    this.#wasChecked.value = true;
    return this.isGood;
  }
}
