import { cleanNumber, HOME_CODE, nationalNumber } from '../../core/values/phoneNumber';
import { type EditRule, maskEdit } from './inputMask';

/** The mask of phone numbers. Whoever begins with the country's code sees it until the number that follows stands by itself. */
export function msisdnMask(mask: string): EditRule {
  return (before, after) => {
    const text = cleanNumber(after.text);
    if (text === '0' || `+${HOME_CODE}`.startsWith(text)) return { text, caret: text.length };
    const national = nationalNumber(text);
    if (national !== text) return maskEdit(mask, before, { text: national, caret: national.length });
    // Without a "+" nobody knows before the last digit whether these are the code.
    return maskEdit(text.startsWith(HOME_CODE) ? `000-${mask}` : mask, before, after);
  };
}
