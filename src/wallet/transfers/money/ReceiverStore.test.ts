/*
 * Runs ReceiverStore against a faked account check, address book and operator settings. Numbers go
 * in through chooseNumber or choosingReceiver, and outcome() turns the signals they leave behind
 * into one line of text to compare. The store is built anew before each test, so no choice carries
 * over from one test to the next.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { ApiClient } from '../../../backend/ApiClient';
import { ApiError } from '../../../backend/ApiError';
import { container } from '../../../core/Container';
import { AddressBook } from '../../../platform/AddressBook';
import { deviceContact } from '../../../platform/DeviceContact';
import { lateAnswer, signedInStore } from '../../../testing/fakeBackend';
import { setOperatorValues } from '../../../testing/operatorValues';
import { ReceiverStore } from './ReceiverStore';

// The work runs at once, without the waiting display around it.
vi.mock('../../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));

const OTHERS = { NO_CORVANE_REGEXP: '7[3-9][0-9]{6}$' };
const client = { isZmyClient: true, isBlocked: false, status: '', firstName: 'Thabo', lastName: 'Moeti' };
const stranger = { ...client, isZmyClient: false };
/**
 * Both errors come out of the same check but mean different things: this one says that the number
 * has no account, `offline` says nothing about the number.
 */
const noAccount = new ApiError('99033;Pas de compte', 400);
const offline = new ApiError('Pas de réponse', 0);

const checkZmyClient = vi.fn();
let receiver: ReceiverStore;

beforeEach(async () => {
  // The only person in the address book. "Maman" in an expected line therefore shows that the name
  // was looked up by number, since chooseNumber passes none.
  const people = [deviceContact({ displayName: 'Maman', phones: [{ value: '+267 71 00 00 02' }] })];
  container
    .bind(ApiClient, () => ({ getJson: async () => [] }) as unknown as ApiClient)
    .bind(AddressBook, () => ({ readContacts: async () => people }) as unknown as AddressBook);
  receiver = new ReceiverStore({ checkZmyClient }, await signedInStore());
  // The reset also drops answers queued with mockReturnValueOnce, so a test can't inherit one.
  checkZmyClient.mockReset().mockResolvedValue(client);
  setOperatorValues(OTHERS);
});

/**
 * A confirmed receiver hides any error here, so a test that expects a problem must start without
 * one. An accepted number reads "home bw 71000002 Maman", a refused one "UNAUTHORIZED_NUMBER
 * 7123456": the problem, then what is left in the field.
 */
const outcome = () => {
  const { confirmedReceiver, receiverError, receiverInput } = receiver;
  if (!confirmedReceiver.value) return `${receiverError.value} ${receiverInput.value}`;
  const { road, corridor, msisdn, name } = confirmedReceiver.value;
  return [road, corridor.country, msisdn, name].join(' ').trim();
};

// The columns are the case, the number as given, what the account check answers or throws, and the
// expected outcome. Where the number is refused for its form or goes abroad, the check is never
// reached, and its answer plays no part.
test.each<[string, string, unknown, string]>([
  ['a customer', '71-00 00 02', client, 'home bw 71000002 Maman'],
  ['a number from home, dialled from abroad', '0026771000002', client, 'home bw 71000002 Maman'],
  ['the same without its "+"', '26771000002', client, 'home bw 71000002 Maman'],
  ['someone without a money account', '71000004', stranger, 'otherNetwork bw 71000004'],
  ['the money platform’s own word for that', '71000004', noAccount, 'otherNetwork bw 71000004'],
  ['another network while the check fails', '74123456', offline, 'otherNetwork bw 74123456'],
  ['a check that fails', '71000002', offline, 'NUMBER_NOT_CHECKED 71000002'],
  ['the customer’s own number', '+267 71000001', client, 'CANT_TRANSFERT_TO_OWN_MSISDN 71000001'],
  ['too few digits', '7123456', client, 'UNAUTHORIZED_NUMBER 7123456'],
  ['a fixed line', '61234567', client, 'UNAUTHORIZED_NUMBER 61234567'],
  ['a country that is served', '+233 24 123 4567', client, 'abroad gh 241234567'],
  ['that country’s code alone', '+233', client, 'UNAUTHORIZED_NUMBER +233'],
  ['the home code alone', '+267', client, 'UNAUTHORIZED_NUMBER +267'],
  ['a country that is not served', '+223 74123456', client, 'UNAUTHORIZED_NUMBER +22374123456'],
  ['the same with zeros', '00223 74123456', client, 'UNAUTHORIZED_NUMBER +22374123456'],
  ['a sign without digits', '+', client, 'UNAUTHORIZED_NUMBER +'],
])('%s: %s', async (_case, number, answer, expected) => {
  if (answer instanceof Error) checkZmyClient.mockRejectedValue(answer);
  else checkZmyClient.mockResolvedValue(answer);
  await receiver.chooseNumber(number);
  expect(outcome()).toBe(expected);
});

test('a contact brings its country and its name; the next one starts from nothing', async () => {
  setOperatorValues({ ...OTHERS, DISPLAY_BENEFICIARY_NAME_P2P_TRANSFERT: 'true' });
  // The country is in capitals on purpose: corridors are listed in small letters, and "GH" must
  // still find "gh".
  await receiver.choosingReceiver({ msisdn: '+233201234567', name: 'Ama', country: 'GH' });
  expect(outcome()).toBe('abroad gh 201234567 Ama');

  // Without this the first receiver would stay confirmed while the second is being checked.
  receiver.clear();
  // The name is only the number with spaces, so it counts as no name and the address book supplies
  // "Maman".
  await receiver.choosingReceiver({ msisdn: '71000002', name: '71 00 00 02', country: 'bw' });
  expect(outcome()).toBe('home bw 71000002 Maman');
  expect(receiver.confirmedReceiver.value?.ownerName).toBe('Thabo Moeti');

  // Half a name is not shown: with the last name empty, ownerName stays empty although the setting
  // is on.
  checkZmyClient.mockResolvedValue({ ...client, lastName: '' });
  await receiver.choosingReceiver({ msisdn: '71000003', name: 'Lesedi', country: 'bw' });
  expect(receiver.confirmedReceiver.value).toMatchObject({ name: 'Lesedi', ownerName: '' });
});

test('of two people tapped in a row the second gets the money', async () => {
  const { answer, send } = lateAnswer();
  // Only the first check waits for send(); the second gets the usual answer and overtakes it.
  checkZmyClient.mockReturnValueOnce(answer);
  const first = receiver.choosingReceiver({ msisdn: '71000003', name: 'Lesedi', country: 'bw' });
  await receiver.choosingReceiver({ msisdn: '71000002', name: 'Thabo', country: 'bw' });
  // The first answer arrives after the second person is confirmed. It is a good answer, so only
  // its age can keep Lesedi from replacing Thabo.
  send(client);
  await first;
  expect(outcome()).toBe('home bw 71000002 Thabo');
});

test('the operator may keep other networks out, or send a pattern that is none', async () => {
  checkZmyClient.mockResolvedValue(stranger);
  // Neither "(" nor "[" compiles as a regular expression. The choice must still end in a normal
  // outcome instead of an exception.
  setOperatorValues({ TNO_ENABLED: 'false', NO_CORVANE_REGEXP: '(', LOCAL_MSISDN_REGEXP: '[' });
  await receiver.chooseNumber('74123456');
  expect(outcome()).toBe('UNAUTHORIZED_TNO 74123456');
  receiver.onReceiverTyped('7412');
  // Typing has cleared the error, and the template in outcome() writes the missing value as
  // "undefined".
  expect(outcome()).toBe('undefined 7412');
});
