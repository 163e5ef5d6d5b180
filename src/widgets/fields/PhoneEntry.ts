import { signal } from '@preact/signals';
import { configValue } from '../../backend/configValue';
import { translate } from '../../core/translations/translate';
import { HOME_CODE, isMobile, nationalNumber } from '../../core/values/phoneNumber';

const LENGTH = 8;

/** A phone number while it is typed; `PhoneField` shows it. */
export class PhoneEntry {
  readonly text = signal('');
  readonly problem = signal<string | undefined>(undefined);

  get mask(): string {
    return configValue('MSISDN_MASK', 'text', '00-00-00-00');
  }

  /** In bare digits; nothing while some are missing. */
  get number(): string | undefined {
    const digits = nationalNumber(this.text.value);
    return isMobile(digits) ? digits : undefined;
  }

  /** Why it is no number, once more digits don't help. */
  get mistake(): string | undefined {
    const digits = nationalNumber(this.text.value);
    const length = digits.startsWith(HOME_CODE) ? HOME_CODE.length + LENGTH : LENGTH;
    return digits.length < length || isMobile(digits) ? undefined : translate('PHONE_FIELD.INCOMPLETE');
  }

  /** The number, or nothing, and the field says why. */
  take(): string | undefined {
    const { number } = this;
    this.problem.value = number ? undefined : translate('PHONE_FIELD.INCOMPLETE');
    return number;
  }

  clear(): void {
    this.text.value = '';
    this.problem.value = undefined;
  }
}
