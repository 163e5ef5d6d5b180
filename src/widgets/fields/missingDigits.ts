import { configValue } from '../../backend/configValue';
import { translate } from '../../core/translations/translate';
import { lacksDigits } from '../../core/values/phoneNumber';

export const LANDLINE_LENGTH = 7;

/** The text that says so when a number from home, a mobile's unless told otherwise, is too short. */
export function missingDigits(
  number: string,
  length = configValue('MSISDN_LENGTH', 'integer', 8),
): string | undefined {
  return lacksDigits(number, length)
    ? translate('PHONE_FIELD.MISSING_DIGITS', { params: { length } })
    : undefined;
}
