import { signal } from '@preact/signals';
import { translate } from '../../core/translations/translate';
import type { NameValueOption } from './NameValueOption';

interface AnswerOptions {
  /** May stay empty. */
  isOptional?: boolean;
  /** What an answer has to be besides there. */
  accepts?: (text: string) => boolean;
  /** What there is to choose from, where nothing is typed. */
  offers?: () => readonly NameValueOption[];
}

/** What somebody has typed, picked or chosen in answer to one question of a form. */
export class Answer {
  readonly text = signal('');
  readonly isOptional: boolean;
  readonly #accepts: (text: string) => boolean;
  readonly #offers: (() => readonly NameValueOption[]) | undefined;
  readonly #wasChecked = signal(false);

  constructor(
    /** The key of its label. */
    readonly label: string,
    { isOptional = false, accepts = () => true, offers }: AnswerOptions = {},
  ) {
    this.isOptional = isOptional;
    this.#accepts = accepts;
    this.#offers = offers;
  }

  get isChosen(): boolean {
    return this.#offers !== undefined;
  }

  get options(): readonly NameValueOption[] {
    return this.#offers?.() ?? [];
  }

  /**
   * What counts of it: without the blank that phones put behind what they complete, and nothing of a choice that isn't
   * offered, since no field shows that.
   */
  get given(): string {
    const text = this.text.value;
    const isHidden = this.isChosen && !this.options.some(({ value }) => value === text);
    return isHidden ? '' : text.trim();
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
