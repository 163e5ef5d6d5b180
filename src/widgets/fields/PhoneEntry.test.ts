import { expect, test } from 'vitest';
import { PhoneEntry } from './PhoneEntry';

test.each([
  ['71-00-00', false],
  ['71-00-00-02', false],
  ['267-71-00-00', false],
  ['31-00-00-02', true],
  ['267-31-00-00-02', true],
])('while somebody types %s, that it is no mobile number is %s', (text, isTold) => {
  const entry = new PhoneEntry();
  entry.text.value = text;
  expect(entry.mistake !== undefined).toBe(isTold);
});
