import { configValue } from '../../backend/configValue';
import { translate } from '../../core/translations/translate';
import { writeOut } from '../../core/values/roundDecimal';
import type { TextEdit } from '../fields/inputMask';
import { currentLocaleTag } from './currentLocaleTag';
import { moneyStyle } from './writeMoney';

/**
 * Groups an amount's digits while it is typed: "1 234,5", or "1,234.5" in English. A typed point or comma is always the
 * decimal sign, and is shown as such: no deletion can turn it into one that groups. Whatever may belong to an amount
 * stays in the field, so that the customer sees what counts; `amountFault` tells what is wrong with it. Before the
 * decimals there is room for `longest` digits.
 */
export function editAmount(
  before: TextEdit,
  after: TextEdit,
  separator = amountSeparator(),
  longest = 16,
): TextEdit {
  const end = after.text.slice(after.caret);
  // Dropped into the field, where the caret then stands before it.
  if (!before.text.endsWith(end)) {
    const dropped = { text: after.text, caret: after.text.length };
    const edit = editAmount({ text: '', caret: 0 }, dropped, separator, longest);
    return edit.text ? edit : before;
  }
  const own = blankThousands(before.text, separator);
  const start = Math.min(before.caret, sameStart(before, after));
  const typed = after.text.slice(start, after.caret);
  const isPasted = typed.length > 1;
  const added = isPasted ? parted(blankThousands(typed, separator === '.' ? '.' : ',')) : typed;
  const read = (text: string) => signsOf(text).replace(/[.,]/g, decimalSignBeside(separator));
  const signsBeforeCaret = read(own.slice(0, start) + added);
  const signs = signsBeforeCaret + read(own.slice(own.length - end.length));
  const lengthOf = (amount: string) => amount.search(/[.,]|$/);
  if (lengthOf(signs) > Math.max(longest, lengthOf(read(own)))) return before;
  // A field would otherwise put back each separator that the customer deletes.
  const isUngrouped = signs === read(own) && after.text.length < before.text.length;
  const text = isUngrouped ? signs : groupDigits(signs, separator);
  let caret = 0;
  for (const _sign of signsBeforeCaret) caret += text[caret] === separator ? 2 : 1;
  return { text, caret };
}

/** The amount in a field; nothing while there is none above 0. */
export function readAmount(text: string): number | undefined {
  const signs = amountSigns(text);
  const amount = /^(\d+[.,]?|\d*[.,]\d{1,2})$/.test(signs) ? Number(signs.replace(',', '.')) : 0;
  return amount || undefined;
}

/** Whether the operator lets customers name thebe. Sums that have some all the same show them. */
export function takesDecimals(): boolean {
  return configValue('ALLOW_DECIMAL_DIGITS', 'boolean', true);
}

/** What to say of a text that can't become an amount, whatever is typed after it. */
export function amountFault(text: string, isWhole = !takesDecimals()): string | undefined {
  const [, decimals = '', ...others] = amountSigns(text).split(/[.,]/);
  if (others.length) return translate('AMOUNT_FAULT.UNREADABLE');
  if (isWhole && decimals) return translate('AMOUNT_FAULT.DECIMALS');
  return decimals.length > 2 ? translate('AMOUNT_FAULT.TOO_MANY_DECIMALS') : undefined;
}

/** An amount as its field shows it. */
export function amountInputText(amount: number): string {
  const separator = amountSeparator();
  return groupDigits(writeOut(amount).replace('.', decimalSignBeside(separator)), separator);
}

/** Its digits and decimal sign, without what groups them. */
export function amountSigns(text: string): string {
  return signsOf(blankThousands(text, amountSeparator()));
}

/** What groups the digits in a field. */
export function amountSeparator(): string {
  return moneyStyle(currentLocaleTag()).groupSeparator === ',' ? ',' : ' ';
}

function decimalSignBeside(separator: string): string {
  if (separator === ',') return '.';
  return separator === '.' ? ',' : moneyStyle(currentLocaleTag()).decimalSign;
}

/** Of several numbers, such as "1e3" or "12 May: 500", nobody can tell which is the amount: together they are none. */
function parted(text: string): string {
  return text.replace(/(\d)\D*\p{L}\D*(?=\d)/gu, '$1,,');
}

function signsOf(text: string): string {
  return text.replace(/[^\d.,]/g, '');
}

/** How many signs before the caret an edit has left as they were. */
function sameStart(before: TextEdit, after: TextEdit): number {
  let same = 0;
  while (same < after.caret && before.text[same] === after.text[same]) same++;
  return same;
}

/** Three digits are no decimals, unless there is nothing before them. */
function blankThousands(text: string, separator: string): string {
  if (text.startsWith('0')) return text;
  return text.replace(/[.,](?=\d{3}(?!\d))/g, (sign) => (sign === separator ? ' ' : sign));
}

/** Not behind a 0, which is left while the first digit is replaced: "0,500" would look like half a pula. */
function groupDigits(signs: string, separator: string): string {
  return signs.replace(/^[1-9]\d*/, (whole) => whole.replace(/\B(?=(\d{3})+$)/g, separator));
}
