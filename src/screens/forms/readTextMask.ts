import { type EditRule, maskEdit } from '../../widgets/fields/inputMask';
import { amountSeparator, editAmount } from '../../widgets/format/amountInput';
import { stripSeparators } from '../answers/readValidator';

/** What may be typed into a text field: "money: :9" groups an amount, "num" takes digits, "00-00" fills a pattern. */
export function readTextMask(mask: string): EditRule | undefined {
  if (!mask) return undefined;
  const [, , longest = ''] = mask.split(':');
  const separator = moneySeparator(mask);
  if (separator) {
    const most = /^\d+$/.test(longest) ? Number(longest) : undefined;
    // Decimals stay to be seen, though such a field takes none: without their sign they would count as pula.
    return (before, after) => editAmount(before, after, separator, most);
  }
  return (before, after) => maskEdit(mask, before, after);
}

/** By which a mask for money groups digits, "money::9" as the customer's language does; nothing for any other mask. */
export function moneySeparator(mask = ''): string | undefined {
  const [pattern = '', separator = ' '] = mask.split(':');
  return pattern.startsWith('money') ? separator || amountSeparator() : undefined;
}

/** An amount as scripts read it. Its decimals stay decimals, though the field doesn't take them. */
export function plainAmount(text: string, separator: string): string {
  const [whole, ...decimals] = text.replaceAll(separator, '').split(/[.,]/).map(stripSeparators);
  return [whole, ...decimals].join('.').replace(/\.+$/, '');
}
