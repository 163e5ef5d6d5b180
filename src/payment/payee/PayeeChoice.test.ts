import { expect, test } from 'vitest';
import { PayeeChoice } from './PayeeChoice';

test.each([
  ['71900200', '71-90-02-00', '71900200'],
  ['+267 71 90 02 00', '71-90-02-00', '71900200'],
  ['0026771900200', '71-90-02-00', '71900200'],
  ['26712345', '26-71-23-45', '26712345'],
  ['01 23 45', '01-23-45', '012345'],
  ['7190020055', '71-90-02-0055', undefined],
  ['+233 20 123 4567', '23-32-01-234567', undefined],
])('"%s" in the field shows as %s and pays %s', async (pasted, shown, paid) => {
  const choice = new PayeeChoice({ qrType: 'CASHOUT', mask: () => '00-00-00-00', onChange: () => {} });
  choice.text.value = choice.edit({ text: '', caret: 0 }, { text: pasted, caret: pasted.length }).text;
  choice.type();
  expect([choice.text.value, (await choice.take())?.code]).toEqual([shown, paid]);
  expect(choice.problem.value).toBe(paid ? undefined : 'PAYEE.TOO_LONG');
  // What is linked or kept is whole, however short the mask is.
  for (const give of [() => choice.enter(pasted), () => choice.pick({ key: 'K', value: pasted, name: '' })]) {
    give();
    expect((await choice.take())?.code).toBe(shown.replaceAll('-', ''));
  }
});
