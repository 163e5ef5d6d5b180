import type { TextEdit } from '../fields/inputMask';

type EditRule = (before: TextEdit, after: TextEdit) => TextEdit;

const DECIMAL = /^\d*(\.\d*)?$/;
const WHOLE = /^\d*$/;

/** Groups an amount's digits while it is typed: "1 234.5". An edit that makes no amount is refused. */
export function moneyInputFormatter(separator = ' ', maxLength = 16): EditRule {
  return amountRule(separator, maxLength, DECIMAL);
}

/** The same for whole amounts. */
export function moneyMask(separator = ' ', maxLength = 16): EditRule {
  return amountRule(separator, maxLength, WHOLE);
}

/** An amount as its field shows it: "1 234.5". */
export function formatThousands(amount: string, separator = ' '): string {
  const [whole = '', ...fraction] = amount.split('.');
  return [whole.replace(/\B(?=(\d{3})+$)/g, () => separator), ...fraction].join('.');
}

function amountRule(separator: string, maxLength: number, allowed: RegExp): EditRule {
  const plain = (text: string) => text.replaceAll(separator, '').replace(/\s/g, '');

  return (before, after) => {
    // A keyboard set to French has a comma only. In a pasted "1,500" it may mean thousands.
    const isTyped = after.text.length <= before.text.length + 1;
    const amount = isTyped ? plain(after.text).replace(',', '.') : plain(after.text);
    if (amount.length > maxLength || !allowed.test(amount)) return before;
    if (amount === plain(before.text)) return after;
    const text = formatThousands(amount, separator);
    const signsBeforeCaret = plain(after.text.slice(0, after.caret)).length;
    let caret = 0;
    while (plain(text.slice(0, caret)).length < signsBeforeCaret) caret++;
    return { text, caret };
  };
}
