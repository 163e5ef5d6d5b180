import { beforeEach, expect, test, vi } from 'vitest';
import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { AddressBook } from '../../platform/AddressBook';
import { deviceContact } from '../../platform/DeviceContact';
import { signedInStore } from '../../testing/signedInStore';
import { corridorList } from '../../widgets/contacts/corridors';
import type { Receiver } from './Receiver';
import { ReceiverChoice, type ReceiverRules } from './ReceiverChoice';

const check = vi.fn<ReceiverRules<Receiver>['check']>();
const rules = { favoritesKey: 'K', numberPattern: '7', corridors: corridorList(), check };
let choice: ReceiverChoice;

beforeEach(async () => {
  const people = [deviceContact({ displayName: 'Maman', phones: [{ value: '+267 71 00 00 02' }] })];
  const storeData = await signedInStore();
  container
    .bind(StoreData, () => storeData)
    .bind(AddressBook, () => ({ readContacts: async () => people }) as unknown as AddressBook);
  check.mockReset().mockImplementation((receiver) => receiver);
  choice = new ReceiverChoice(() => rules);
});

const chosen = () => {
  const { corridor, msisdn, name } = choice.receiver.value ?? {};
  return [corridor?.country, msisdn, name].join(' ').trim();
};

test.each([
  ['267', '71.00.00.02', 'bw 71000002 Maman'],
  ['267', '\u2066+267 71 00 00 02\u2069', 'bw 71000002 Maman'],
  ['233', '(+267) 71000002', 'bw 71000002 Maman'],
  ['233', '0233123456', 'gh 233123456'],
  ['233', '+254 712 345 678', 'ke 712345678'],
  ['254', '254712345678', 'ke 712345678'],
  ['254', '0712 345 678', 'ke 712345678'],
  // A country that is not served stays in the number, for the page to refuse.
  ['254', '+44 7400 123456', 'ke +447400123456'],
])('with +%s chosen, "%s" is %s', async (initial, typed, expected) => {
  choice.selectCorridor(initial);
  choice.type(typed);
  expect(choice.isNumberTyped.value).toBe(true);
  await choice.chooseTyped();
  expect(chosen()).toBe(expected);
});

test('a contact brings its country and its name; whoever comes next starts at home', async () => {
  await choice.choose({ msisdn: '+233201234567', name: 'Ama', country: 'GH' });
  expect(chosen()).toBe('gh 201234567 Ama');
  choice.clear();
  choice.type('71000003');
  await choice.chooseTyped();
  expect(chosen()).toBe('bw 71000003');
});

test('somebody who is tried again keeps the name, and a number that has changed does not', async () => {
  for (const [typed, name] of [
    ['71000003', 'Ama'],
    ['71000004', ''],
  ]) {
    check.mockReturnValueOnce('No answer');
    await choice.choose({ msisdn: '71000003', name: 'Ama' });
    if (typed !== choice.typed.value) choice.type(typed!);
    await choice.chooseTyped();
    expect(choice.receiver.value).toMatchObject({ msisdn: typed, name });
  }
});

test('what the page has against a number is told until something else is typed', async () => {
  check.mockReturnValueOnce('Not this one');
  await choice.choose({ msisdn: '71000003' });
  expect([choice.problem.value, choice.typed.value, choice.receiver.value]).toEqual([
    'Not this one',
    '71000003',
    undefined,
  ]);
  choice.type('7100');
  expect(choice.problem.value).toBeUndefined();
});

test('the customer’s own number is taken only where it makes sense', async () => {
  await choice.choose({ msisdn: '+267 71000001' });
  expect([choice.problem.value, check.mock.calls]).toEqual([
    'BUY_FORFAIT_AND_DATA.SELF_MSISDN_NOT_AUTHORIZED',
    [],
  ]);
  choice = new ReceiverChoice(() => ({ ...rules, takesMyself: true }));
  await choice.choose({ msisdn: '71000001' });
  expect(chosen()).toBe('bw 71000001 BUY_FORFAIT_AND_DATA.MY_SELF');
});

test('of two people tapped in a row the second is meant, and none after a "change"', async () => {
  const answers: (() => void)[] = [];
  check.mockImplementation((receiver) => new Promise((resolve) => answers.push(() => resolve(receiver))));
  const choices = [choice.choose({ msisdn: '71000003' }), choice.choose({ msisdn: '71000004' })];
  await vi.waitFor(() => expect(answers).toHaveLength(2));
  for (const answer of answers.reverse()) answer();
  await Promise.all(choices);
  expect(chosen()).toBe('bw 71000004');

  const late = choice.choose({ msisdn: '71000003' });
  await vi.waitFor(() => expect(answers).toHaveLength(3));
  choice.clear();
  answers[2]?.();
  await late;
  expect(choice.receiver.value).toBeUndefined();
});
