import { roundDecimal } from '../../core/values/roundDecimal';
import { parseNumber, tryParseNumber } from '../../core/values/tryParseNumber';
import { createInterpreter, evalScript, scriptText } from '../../script';
import type { FeeRange } from './FeeRange';

/** What an amount costs by its row, as the text of a number with no more than two decimals. Fails when the row tells no fee. */
export function feeOf(range: FeeRange, amount: number): string {
  const { value } = range;
  if (isPercentage(range)) {
    const fee = (amount * parseNumber(value.replaceAll('%', ''))) / 100;
    return Number.isInteger(fee) ? `${fee}.0` : inThebe(String(fee));
  }
  if (isToldOutright(range)) return inThebe(value);
  // A fee must not depend on the ones that were worked out before: each script has variables of its own.
  const result = evalScript(createInterpreter(), value, { INPUT: new Map([['amount', amount]]) }, false);
  return inThebe(scriptText(result));
}

/** Whether the row holds the fee itself, be it a number or a word such as "free". */
export function isToldOutright(range: FeeRange): boolean {
  return !isPercentage(range) && range.feesType !== 'SCRIPT' && !range.value.includes('INPUT');
}

function isPercentage({ value, feesType }: FeeRange): boolean {
  return feesType === 'PERCENT' || value.includes('%');
}

/** Nobody can pay a smaller part of a pula. */
function inThebe(text: string): string {
  const fee = tryParseNumber(text);
  if (fee === undefined) throw new RangeError('The tariff table tells no fee for this amount');
  const rounded = Number(roundDecimal(fee, 2));
  return rounded === fee ? text : String(rounded);
}
