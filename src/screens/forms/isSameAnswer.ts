import { textOf, toScript } from '../../script';

/** Whether two values are the same answer: 3 is not "3", but two maps that hold the same are one. */
export function isSameAnswer(one: unknown, other: unknown): boolean {
  const [first, second] = [toScript(one), toScript(other)];
  return typeof first === typeof second && textOf(first) === textOf(second);
}
