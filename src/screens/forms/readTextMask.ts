import { type EditRule, maskEdit, type TextEdit } from '../../widgets/fields/inputMask';
import { stripSeparators } from './readValidator';

const LONGEST_AMOUNT = 16;

/** What may be typed into a text field: "money: :9" groups an amount, "num" takes digits, "00-00" fills a pattern. */
export function readTextMask(mask: string): EditRule | undefined {
  if (!mask) return undefined;
  const [, , longest = ''] = mask.split(':');
  const separator = moneySeparator(mask);
  if (separator) return groupWholeAmount(separator, /^\d+$/.test(longest) ? Number(longest) : LONGEST_AMOUNT);
  return (before, after) => maskEdit(mask, before, after);
}

/** By which a mask for money groups digits; nothing for any other mask. */
export function moneySeparator(mask = ''): string | undefined {
  const [pattern = '', separator] = mask.split(':');
  return pattern.startsWith('money') ? separator || ' ' : undefined;
}

/** An amount as scripts read it. Its decimals stay decimals, though the field doesn't take them. */
export function plainAmount(text: string, separator: string): string {
  const [whole, ...decimals] = text.replaceAll(separator, '').split(/[.,]/).map(stripSeparators);
  return [whole, ...decimals.filter(Boolean)].join('.');
}

/**
 * Groups digits in threes. An edit that brings in anything else changes nothing; deleting always works. Decimals at the
 * end stay to be seen: without their sign they would count as pula.
 */
function groupWholeAmount(separator: string, longest: number): EditRule {
  const plain = (text: string) => text.replaceAll(separator, '');
  const isAmount = ({ text, caret }: TextEdit) => {
    const [whole = '', ...decimals] = plain(text).split(/[.,]/);
    const isAtEnd = decimals.length === 0 || caret === text.length;
    return whole.length <= longest && isAtEnd && /^\d*$/.test(whole + decimals.join(''));
  };
  return (before, after) => {
    const [digits, digitsBefore] = [plain(after.text), plain(before.text)];
    if (digits === digitsBefore) return after;
    const isDeletion = digits.length < digitsBefore.length;
    if (!isDeletion && !isAmount(after)) return before;
    if (/\D/.test(digits)) return after;
    const text = digits.replace(/\B(?=(\d{3})+$)/g, () => separator);
    const behindCaret = plain(after.text.slice(after.caret)).length;
    let caret = text.length;
    while (plain(text.slice(caret)).length < behindCaret) caret--;
    return { text, caret };
  };
}
