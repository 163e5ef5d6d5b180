import { signal } from '@preact/signals';
import { translate } from '../../core/translations/translate';
import { isMobile, nationalNumber } from '../../core/values/phoneNumber';
import { configMask } from './configMask';
import { type EditRule, openMask, roomIn } from './inputMask';
import { missingDigits } from './missingDigits';
import { msisdnMask } from './msisdnMask';

/** A phone number while it is typed; `PhoneField` shows it. */
export class PhoneEntry {
  readonly text = signal('');
  readonly problem = signal<string | undefined>(undefined);

  /** `findFault` says why a number is of no use here, though it is a mobile's. */
  constructor(private readonly findFault: (number: string) => string | undefined = () => undefined) {}

  /** What the field shows of what is typed or pasted: all digits, since without its last ones a number is somebody else's. */
  readonly edit: EditRule = (before, after) => msisdnMask(openMask(this.#mask))(before, after);

  /** In bare digits; nothing while some are missing. */
  get number(): string | undefined {
    return this.#problem ? undefined : this.#digits;
  }

  /** Why it is no number, once more digits don't help. */
  get mistake(): string | undefined {
    return missingDigits(this.text.value) ? undefined : this.#problem;
  }

  /** The number, or nothing, and the field says why. */
  take(): string | undefined {
    this.problem.value = this.#problem;
    return this.number;
  }

  clear(): void {
    this.text.value = '';
    this.problem.value = undefined;
  }

  get #mask(): string {
    return configMask('MSISDN_MASK', '00-00-00-00');
  }

  get #digits(): string {
    return nationalNumber(this.text.value);
  }

  get #problem(): string | undefined {
    if (isMobile(this.#digits)) return this.findFault(this.#digits);
    const length = roomIn(this.#mask);
    if (this.#digits.length > length) return translate('PHONE_FIELD.TOO_LONG', { params: { length } });
    return missingDigits(this.text.value) ?? translate('PHONE_FIELD.NO_MOBILE');
  }
}
