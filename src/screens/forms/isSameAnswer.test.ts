import { expect, it } from 'vitest';
import { real } from '../../script';
import { isSameAnswer } from './isSameAnswer';

it.each([
  [3, real(3), true],
  [3, '3', false],
  [{ id: 1 }, new Map([['id', 1]]), true],
  [null, 'null', false],
])('%o and %o: %s', (one, other, isSame) => {
  expect(isSameAnswer(one, other)).toBe(isSame);
});
