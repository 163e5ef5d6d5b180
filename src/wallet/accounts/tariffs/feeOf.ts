import { parseNumber, tryParseNumber } from '../../../core/values/tryParseNumber';
import { createInterpreter, evalScript, type ScriptInterpreter, textOf } from '../../../script';
import type { FeeRange } from './FeeRange';

let interpreter: ScriptInterpreter | undefined;

/** What an amount costs by its row, as the text of a number. Fails when the row tells no fee. */
export function feeOf({ value, feesType }: FeeRange, amount: number): string {
  if (feesType === 'PERCENT' || value.includes('%'))
    return percentOf(amount, parseNumber(value.replaceAll('%', '')));
  if (feesType !== 'SCRIPT' && !value.includes('INPUT')) return checkedFee(value);
  interpreter ??= createInterpreter();
  const result = evalScript(interpreter, value, { INPUT: new Map([['amount', amount]]) }, false);
  return checkedFee(textOf(result));
}

/** Rounded where binary fractions end, or 1.1 % of 350 would cost 3.8500000000000005. Always with a decimal place. */
function percentOf(amount: number, percent: number): string {
  const fee = Number(((amount * percent) / 100).toPrecision(15));
  return Number.isInteger(fee) ? `${fee}.0` : String(fee);
}

function checkedFee(text: string): string {
  if (tryParseNumber(text) === undefined)
    throw new RangeError('The tariff table tells no fee for this amount');
  return text;
}
