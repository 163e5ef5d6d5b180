import { expect, test } from 'vitest';
import { PhoneEntry } from './PhoneEntry';

test.each([
  ['071000002', '71-00-00-02', '71000002'],
  ['+267 71 000 002', '71-00-00-02', '71000002'],
  ['26771000002', '71-00-00-02', '71000002'],
  // One digit too many, and a number from elsewhere: cut to size, each would be somebody's.
  ['710000022', '71-00-00-022', 'PHONE_FIELD.TOO_LONG'],
  ['0712345678', '71-23-45-678', 'PHONE_FIELD.TOO_LONG'],
])('typed or pasted, "%s" shows as %s and counts as %s', (given, shown, counted) => {
  for (const parts of [[...given], [given]]) {
    const entry = new PhoneEntry();
    for (const part of parts) {
      const before = { text: entry.text.value, caret: entry.text.value.length };
      const text = before.text + part;
      entry.text.value = entry.edit(before, { text, caret: text.length }).text;
    }
    expect([entry.text.value, entry.mistake ?? entry.number]).toEqual([shown, counted]);
  }
});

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
