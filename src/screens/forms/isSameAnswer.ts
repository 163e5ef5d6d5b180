import { isNumber, scriptNumber, scriptText, toScript } from '../../script';

/** Whether two values are the same answer: 3 is 3.0, but not "3", and two maps that hold the same are one. */
export function isSameAnswer(one: unknown, other: unknown): boolean {
  const [first, second] = [toScript(one), toScript(other)];
  if (isNumber(first) && isNumber(second)) return scriptNumber(first) === scriptNumber(second);
  return typeof first === typeof second && scriptText(first) === scriptText(second);
}
