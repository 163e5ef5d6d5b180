/*
 * Runs checkReceiver with a faked account check and faked settings, and compares the road, owner
 * and notice it finds, or the problem it reports. outcome() prepares the check's answer, finds the
 * corridor and shortens the result to one line. The later tests leave settings out, break them or
 * let requests hang, to show that the check still ends in a definite result.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { ApiClient } from '../../../backend/ApiClient';
import { ApiError } from '../../../backend/ApiError';
import { container } from '../../../core/Container';
import { StoreData } from '../../../core/StoreData';
import { setOperatorValues } from '../../../testing/operatorValues';
import { signedInStore } from '../../../testing/signedInStore';
import { corridorList, homeCorridor } from '../../../widgets/contacts/corridors';
import { checkReceiver } from './checkReceiver';

// The work runs at once, without the waiting display around it.
vi.mock('../../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));

const OTHERS = { NO_CORVANE_REGEXP: '^7[3-9][0-9]{6}$' };
const client = { isZmyClient: true, isBlocked: false, status: '', firstName: 'Thabo', lastName: 'Moeti' };
const stranger = { ...client, isZmyClient: false };
/**
 * An error that answers the question: the number has no account. `offline` leaves it open.
 */
const noAccount = new ApiError('99033;Pas de compte', 400);
const offline = new ApiError('Pas de réponse', 0);
/**
 * In full, because outcome() takes the prefix off problems but not off notices.
 */
const CODE = 'TRANSFERT_PAGE.WITHCODE';

/**
 * Never reset between tests; outcome() sets a new answer before each call instead.
 */
const checkZmyClient = vi.fn();
beforeEach(async () => {
  // Signs in anew each time, so a pattern kept in StoreData by one test is not relied on by the
  // next.
  await signedInStore();
  container.bind(ApiClient, () => ({ getJson: async () => [] }) as unknown as ApiClient);
  setOperatorValues(OTHERS);
});

async function outcome(country: string, msisdn: string, answer: unknown): Promise<string> {
  if (answer instanceof Error) checkZmyClient.mockRejectedValue(answer);
  else checkZmyClient.mockResolvedValue(answer);
  // A country missing from the list would quietly be tested as the home country, so a table row
  // must use a listed one.
  const corridor = corridorList().find((entry) => entry.country === country) ?? homeCorridor;
  const found = await checkReceiver({ checkZmyClient }, { corridor, msisdn, name: '' });
  if (typeof found === 'string') return found.replace('TRANSFERT_PAGE.', '');
  // Empty parts drop out: a customer whose owner is not named gives just "home".
  return [found.road, found.ownerName, found.notice].filter(Boolean).join(' ');
}

// A failing check is never taken for a missing account: 74123456 fits the pattern of other
// networks and is still not accepted while offline. Under "gh", 241234567 passes but 71000002 does
// not, so digits alone are not enough there.
test.each<[string, string, string, unknown, string]>([
  ['a customer', 'bw', '71000002', client, 'home'],
  ['someone without a money account', 'bw', '71000004', stranger, `otherNetwork ${CODE}`],
  ['the money platform’s own word for that', 'bw', '71000004', noAccount, `otherNetwork ${CODE}`],
  ['another network while the check fails', 'bw', '74123456', offline, 'NUMBER_NOT_CHECKED'],
  ['a check that fails', 'bw', '71000002', offline, 'NUMBER_NOT_CHECKED'],
  ['too few digits', 'bw', '7123456', client, 'UNAUTHORIZED_NUMBER'],
  ['a fixed line', 'bw', '61234567', client, 'UNAUTHORIZED_NUMBER'],
  ['a country that is not served', 'bw', '+22374123456', client, 'UNAUTHORIZED_NUMBER'],
  ['a country that is served', 'gh', '241234567', client, 'abroad'],
  ['that country’s code alone', 'gh', '', client, 'UNAUTHORIZED_NUMBER'],
  ['a number from home under another country', 'gh', '71000002', client, 'UNAUTHORIZED_NUMBER'],
  ['another country’s number under this one', 'gh', '+254712345678', client, 'UNAUTHORIZED_NUMBER'],
])('%s: %s %s', async (_case, country, msisdn, answer, expected) => {
  expect(await outcome(country, msisdn, answer)).toBe(expected);
});

test('published pages find out which numbers belong to other networks', async () => {
  // Run only for what it leaves behind: the pattern in StoreData, which the next line reads from
  // the container.
  await outcome('bw', '71000002', client);
  expect(container.get(StoreData).data.tnoConfig).toBe(OTHERS.NO_CORVANE_REGEXP);
});

test('the operator may name the owner, keep other networks out, or send a pattern that is none', async () => {
  setOperatorValues({ ...OTHERS, DISPLAY_BENEFICIARY_NAME_P2P_TRANSFERT: 'true' });
  expect(await outcome('bw', '71000002', client)).toBe('home Thabo Moeti');
  // With one of the two names missing, no owner is named at all.
  expect(await outcome('bw', '71000002', { ...client, lastName: '' })).toBe('home');
  // Both patterns fail to compile as regular expressions. The number must still get as far as the
  // account check, where a stranger meets the closed road to other networks.
  setOperatorValues({ TNO_ENABLED: 'false', NO_CORVANE_REGEXP: '(', LOCAL_MSISDN_REGEXP: '[' });
  expect(await outcome('bw', '74123456', stranger)).toBe('UNAUTHORIZED_TNO');
});

// 72000009 does not fit the local pattern set below. An account still proves it to be a home
// number; without one it can't be placed and stays unchecked. 7200000 is a digit short and is
// refused even though the check would say yes.
test.each<[string, unknown, string]>([
  ['72000009', client, 'home'],
  ['72000009', stranger, 'NUMBER_NOT_CHECKED'],
  ['7200000', client, 'UNAUTHORIZED_NUMBER'],
])(
  'while nobody knows the numbers of other networks, none is taken for one, nor refused for certain: %s',
  async (msisdn, answer, expected) => {
    // No NO_CORVANE_REGEXP is given, and the faked back end answers with an empty list, so the
    // pattern can't be learned from there either.
    setOperatorValues({ LOCAL_MSISDN_REGEXP: '^71[0-9]{6}$' });
    expect(await outcome('bw', msisdn, answer)).toBe(expected);
  },
);

// A hanging setting alone does no harm when the account check answers. If that hangs too, the
// number is reported as not checked.
test.each<[string, unknown, string]>([
  ['a setting', client, 'home'],
  ['a setting and the check', new Promise(() => {}), 'NUMBER_NOT_CHECKED'],
])('nobody waits for long while %s hangs', async (_case, answer, expected) => {
  setOperatorValues({});
  // A promise that never settles stands for a back end that does not answer.
  container.bind(ApiClient, () => ({ getJson: () => new Promise(() => {}) }) as unknown as ApiClient);
  // Must come before outcome() is called, so that the time limits started inside it run on the
  // fake clock.
  vi.useFakeTimers();
  // Awaiting it here would block for good, as the clock moves only on the next line.
  const found = outcome('bw', '71000002', answer);
  // Eighteen seconds pass at once, and the limits must have run out by then. Real timers come back
  // even if this step fails, so later tests are not left with a stopped clock.
  await vi.advanceTimersByTimeAsync(18_000).finally(() => vi.useRealTimers());
  expect(await found).toBe(expected);
});
