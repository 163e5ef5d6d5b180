import { translate } from '../../core/translations/translate';
import { writeOut } from '../../core/values/roundDecimal';
import type { TextEdit } from '../fields/inputMask';
import { currentLocaleTag } from './currentLocaleTag';
import { moneyStyle } from './writeMoney';

/**
 * Groups an amount's digits while it is typed: "1 234,5". Whatever may belong to an amount stays in the field, so that
 * the customer sees what counts; `amountFault` tells what is wrong with it.
 */
export function editAmount(before: TextEdit, after: TextEdit): TextEdit {
  const given = signsOf(after.text);
  // A field would otherwise put back each blank that the customer deletes.
  if (given === signsOf(before.text) && after.text.length < before.text.length) return after;
  const isThousandsComma = isPasted(before, after) || moneyStyle(currentLocaleTag()).groupSeparator === ',';
  const signs = isThousandsComma ? dropThousandsCommas(given) : given;
  const text = groupDigits(signs);
  const signsBeforeCaret = signs.length - signsOf(after.text.slice(after.caret)).length;
  let caret = 0;
  while (signsOf(text.slice(0, caret)).length < signsBeforeCaret) caret++;
  return { text, caret };
}

/** The amount in a field; nothing while there is none above 0. */
export function readAmount(text: string): number | undefined {
  const signs = signsOf(text);
  const amount = /^(\d+[.,]?|\d*[.,]\d{1,2})$/.test(signs) ? Number(signs.replace(',', '.')) : 0;
  return amount || undefined;
}

/** What to say of a text that can't become an amount, whatever is typed after it. */
export function amountFault(text: string, isWhole = false): string | undefined {
  const [, decimals = '', ...others] = signsOf(text).split(/[.,]/);
  if (others.length) return translate('AMOUNT_FAULT.UNREADABLE');
  if (isWhole && decimals) return translate('AMOUNT_FAULT.DECIMALS');
  return decimals.length > 2 ? translate('AMOUNT_FAULT.TOO_MANY_DECIMALS') : undefined;
}

/** An amount as its field shows it. */
export function amountInputText(amount: number): string {
  return groupDigits(writeOut(amount).replace('.', moneyStyle(currentLocaleTag()).decimalSign));
}

function signsOf(text: string): string {
  return text.replace(/[^\d.,]/g, '');
}

function isPasted(before: TextEdit, after: TextEdit): boolean {
  let same = 0;
  while (same < after.caret && before.text[same] === after.text[same]) same++;
  return after.caret - same > 1;
}

/** Three digits are no decimals, unless there is nothing before them. */
function dropThousandsCommas(signs: string): string {
  return signs.startsWith('0') ? signs : signs.replace(/,(?=\d{3}(?!\d))/g, '');
}

function groupDigits(signs: string): string {
  return signs.replace(/^\d+/, (whole) => whole.replace(/\B(?=(\d{3})+$)/g, ' '));
}
