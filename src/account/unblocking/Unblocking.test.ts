import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ApiClient } from '../../backend/ApiClient';
import { ApiError } from '../../backend/ApiError';
import { readConfigsFrom } from '../../backend/configValue';
import { container } from '../../core/Container';
import { readZmyClient } from '../../session/moneyAccount/ZmyClient';
import { PinKeeper } from '../../session/pin/PinKeeper';
import { offline, sessionServices } from '../../testing/sessionServices';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../../widgets/dialogs/showSuccessDialog';
import { Unblocking } from './Unblocking';

vi.mock('../../widgets/dialogs/showErrorDialog');
vi.mock('../../widgets/dialogs/showSuccessDialog');
vi.mock('../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));

const INFO = '/wallet-manager/unbar/info';
const CLIENT = '/wallet-manager/zmy/is-client';
const UNBAR = '/wallet-manager/unbar';
const FAIL = 'UNBLOCKING_ACCOUNT.UNBARING_FAIL';
const OVER = 'UNBLOCKING_ACCOUNT.UNBARING_NOT_AIVAILBLE';
const IMPOSSIBLE = 'SERVICES_NAME.IMPOSSIBLE_TO_UNBLOCK_YOU';
let session: ReturnType<typeof sessionServices>;
let store: Unblocking;

const open = () =>
  new Unblocking(container.get(ApiClient), session.storeData, {
    checkZmyClient: async () => readZmyClient(session.answers[CLIENT]),
  });

beforeEach(async () => {
  vi.resetAllMocks();
  session = sessionServices();
  session.answers[INFO] = {
    firstName: ['Kabo', 'Lesedi'],
    lastName: ['Moeti', 'Tau'],
    birthDate: ['1990-02-28T00:00:00.000', '1982-11-03'],
    birthPlace: ['Gaborone', null, 'Maun'],
  };
  await session.storeData.keepForCustomer({ msisdn: '71000003' });
  session.storeData.liveState.setLiveValue('clientBlockingState', 'USER_BLOCKED');
  store = open();
});

afterEach(() => readConfigsFrom({ valueOf: () => undefined }));

async function answerAll(): Promise<void> {
  await store.unbarClientInfo();
  const { answers } = store.questions;
  answers.firstName.value = 'Lesedi';
  answers.lastName.value = 'Tau';
  answers.birthDate.value = '1990-02-28';
  answers.birthPlace.value = 'Gaborone';
}

it('asks one question at a time, shows dates as people write them, and sends them as the back end does', async () => {
  await store.unbarClientInfo();
  const { asked, answers, choices } = store.questions;
  expect(asked.value).toEqual(['firstName']);
  answers.firstName.value = 'Lesedi';
  expect(asked.value).toEqual(['firstName', 'lastName']);
  expect(store.maySubmit.value).toBe(false);
  expect(choices.value.birthDate?.[0]).toEqual({ value: '1990-02-28', label: '28-02-1990' });
  expect(choices.value.birthPlace?.map(({ label }) => label)).toEqual(['Gaborone', 'Maun']);

  await answerAll();
  await store.unbarClient();
  expect(session.calls.at(-1)?.body).toEqual({
    msisdn: '71000003',
    firstName: 'Lesedi',
    lastName: 'Tau',
    birthDate: '1990-02-28',
    birthPlace: 'Gaborone',
    appliSource: 'zms',
    blockSms: 'NONE',
  });
});

it.each<[unknown, unknown, string[]]>([
  [{ message: 'Success' }, { message: 'Succes' }, []],
  [{ message: 'SUCCESS' }, new ApiError('Non', 400), [FAIL, OVER]],
  [{ message: 'Failed' }, { message: 'Ces réponses ne sont pas les bonnes.' }, [FAIL, OVER]],
  [offline, offline, ['ERROR_WHILE_OPERATION', 'ERROR_WHILE_OPERATION']],
])('after the answers %j and %j', async (first, second, dialogs) => {
  await answerAll();
  for (const answer of [first, second]) {
    session.answers[UNBAR] = answer;
    await store.unbarClient();
  }
  expect(vi.mocked(showErrorDialog).mock.calls.map(([text]) => text)).toEqual(dialogs);
  const isOver = dialogs.includes(OVER);
  expect([store.maySubmit.value, store.problem.value]).toEqual([!isOver, isOver ? IMPOSSIBLE : null]);
  const state = session.storeData.liveState.getLiveValue('clientBlockingState');
  expect(state).toBe(dialogs.length ? 'USER_BLOCKED' : '');
});

it('gives no new tries to whoever opens the page again, until the account is open', async () => {
  session.answers[UNBAR] = new ApiError('Non', 400);
  for (const expected of [true, true, false]) {
    store = open();
    await answerAll();
    expect([store.maySubmit.value, store.problem.value]).toEqual([expected, expected ? null : IMPOSSIBLE]);
    await store.unbarClient();
  }
  // An agency has opened it.
  await container.get(PinKeeper).remember('1234');
  expect(store.triesLeft.value).toBe(2);
});

it.each([
  ['a new PIN', true, false, ['/account/zmy/change-pin']],
  ['home', false, false, ['/home']],
  ['the welcome page, where the operator wants it', true, true, ['/welcome']],
])('leads on to %s', async (_case, wantsNewPin, mustSignInAgain, pages) => {
  readConfigsFrom({ valueOf: () => mustSignInAgain as never });
  vi.mocked(showSuccessDialog).mockResolvedValue(wantsNewPin);
  session.answers[UNBAR] = { message: 'Success' };
  await answerAll();
  await store.unbarClient();
  await vi.waitFor(() => expect(session.pages()).toEqual(pages));
  expect(showSuccessDialog).toHaveBeenCalledTimes(mustSignInAgain ? 0 : 1);
  const farewell = mustSignInAgain ? ['log_out 71000003'] : [];
  expect(session.events).toEqual(['unblock_zmy_account ', ...farewell]);
});

it.each([
  [new ApiError('CODE:X;MESSAGE:Passez en agence', 400, 'X'), 'Passez en agence'],
  [{ firstName: ['Lesedi'] }, IMPOSSIBLE],
])('without questions it says why: %j', async (info, problem) => {
  session.answers[INFO] = info;
  await store.unbarClientInfo();
  expect(store.problem.value).toBe(problem);
  expect(store.questions.asked.value).toEqual([]);
});

it.each([
  ['', { isZmyClient: true, status: 'ACTIVE' }, true],
  ['', { isZmyClient: true, status: 'USER_BLOCKED' }, false],
  ['', { isZmyClient: true, isBlocked: true }, false],
  ['', { message: 'nonsense' }, false],
  ['USER_BLOCKED', { isZmyClient: true, status: 'ACTIVE' }, false],
])(
  'asks nothing of whoever has an open account: known as "%s", told as %j',
  async (known, client, isOpen) => {
    session.storeData.liveState.setLiveValue('clientBlockingState', known);
    session.answers[CLIENT] = client;
    await store.unbarClientInfo();
    expect([store.isOpen.value, store.questions.asked.value.length]).toEqual([isOpen, isOpen ? 0 : 1]);
    expect(store.problem.value).toBeNull();
  },
);
