import { translate } from '../../core/translations/translate';
import { writeOut } from '../../core/values/roundDecimal';
import type { TextEdit } from '../fields/inputMask';
import { currentLocaleTag } from './currentLocaleTag';
import { moneyStyle } from './writeMoney';

/**
 * Groups an amount's digits while it is typed: "1 234,5", or "1,234.5" in English. Whatever may belong to an amount stays
 * in the field, so that the customer sees what counts; `amountFault` tells what is wrong with it.
 */
export function editAmount(before: TextEdit, after: TextEdit): TextEdit {
  if (!groupsByComma()) return editBlanks(before, after);
  // The field's own commas are told from those that are typed while they are still in their places.
  const own = blankThousandsCommas(before.text);
  const start = own.slice(0, sameStart(before, after));
  const end = own.slice(own.length - (after.text.length - after.caret));
  const typed = after.text.slice(start.length, after.caret);
  const text = start + typed + (after.caret < after.text.length ? end : '');
  const edit = editBlanks({ ...before, text: own }, { ...after, text });
  return { ...edit, text: edit.text.replaceAll(' ', ',') };
}

/** The same with blanks, whatever the language writes. */
export function editBlanks(before: TextEdit, after: TextEdit): TextEdit {
  const given = signsOf(after.text);
  // A field would otherwise put back each blank that the customer deletes.
  if (given === signsOf(before.text) && after.text.length < before.text.length) return after;
  const isPasted = after.caret - sameStart(before, after) > 1;
  const signs = isPasted || groupsByComma() ? signsOf(blankThousandsCommas(given)) : given;
  const text = groupDigits(signs);
  const signsBeforeCaret = signs.length - signsOf(after.text.slice(after.caret)).length;
  let caret = 0;
  while (signsOf(text.slice(0, caret)).length < signsBeforeCaret) caret++;
  return { text, caret };
}

/** The amount in a field; nothing while there is none above 0. */
export function readAmount(text: string): number | undefined {
  const signs = readableSigns(text);
  const amount = /^(\d+[.,]?|\d*[.,]\d{1,2})$/.test(signs) ? Number(signs.replace(',', '.')) : 0;
  return amount || undefined;
}

/** What to say of a text that can't become an amount, whatever is typed after it. */
export function amountFault(text: string, isWhole = false): string | undefined {
  const [, decimals = '', ...others] = readableSigns(text).split(/[.,]/);
  if (others.length) return translate('AMOUNT_FAULT.UNREADABLE');
  if (isWhole && decimals) return translate('AMOUNT_FAULT.DECIMALS');
  return decimals.length > 2 ? translate('AMOUNT_FAULT.TOO_MANY_DECIMALS') : undefined;
}

/** An amount as its field shows it. */
export function amountInputText(amount: number): string {
  const text = groupDigits(writeOut(amount).replace('.', moneyStyle(currentLocaleTag()).decimalSign));
  return groupsByComma() ? text.replaceAll(' ', ',') : text;
}

function signsOf(text: string): string {
  return text.replace(/[^\d.,]/g, '');
}

/** Without the commas that only group the digits. */
function readableSigns(text: string): string {
  return signsOf(groupsByComma() ? blankThousandsCommas(text) : text);
}

function groupsByComma(): boolean {
  return moneyStyle(currentLocaleTag()).groupSeparator === ',';
}

/** How many signs before the caret an edit has left as they were. */
function sameStart(before: TextEdit, after: TextEdit): number {
  let same = 0;
  while (same < after.caret && before.text[same] === after.text[same]) same++;
  return same;
}

/** Three digits are no decimals, unless there is nothing before them. */
function blankThousandsCommas(text: string): string {
  return text.startsWith('0') ? text : text.replace(/,(?=\d{3}(?!\d))/g, ' ');
}

function groupDigits(signs: string): string {
  return signs.replace(/^\d+/, (whole) => whole.replace(/\B(?=(\d{3})+$)/g, ' '));
}
