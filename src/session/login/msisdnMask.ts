import { cleanNumber, nationalNumber } from '../../core/values/phoneNumber';
import { maskEdit, type TextEdit } from '../../widgets/fields/inputMask';

/** The number's mask, for which a phone may also fill in the number as it is dialled from abroad. */
export function msisdnMask(mask: string): (before: TextEdit, after: TextEdit) => TextEdit {
  return (before, after) => {
    const text = nationalNumber(after.text);
    const isFromAbroad = text !== cleanNumber(after.text);
    return maskEdit(mask, before, isFromAbroad ? { text, caret: text.length } : after);
  };
}
