/*
 * Runs a LoginStore with its LoginApi against the prepared answers of sessionServices, so the
 * tests can compare the very bodies that go out. A test sets answers by path, types a number
 * through typeMsisdn or askCode, and then looks at the calls, the toasts and the store's signals.
 * completeLogin is a mock: here a sign-in ends with the number and class handed to it. Time is
 * faked for all tests, since codes expire and resending has to wait.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ApiClient } from '../../backend/ApiClient';
import { ApiError } from '../../backend/ApiError';
import { AppConfig } from '../../core/AppConfig';
import { container } from '../../core/Container';
import { AppInfoService } from '../../platform/AppInfoService';
import { gatewayFault, offline, sessionServices } from '../../testing/sessionServices';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import type { TextEdit } from '../../widgets/fields/inputMask';
import { msisdnMask } from '../../widgets/fields/msisdnMask';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import { UserService } from '../UserService';
import { completeLogin } from './completeLogin';
import { LoginApi } from './LoginApi';
import { LoginStore } from './LoginStore';

vi.mock('../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));
// Mocked without a factory, these functions return undefined. For showErrorDialog that counts as a
// no to trying again, so a link without an answer isn't asked about in an endless round.
vi.mock('../../widgets/toasts/showErrorToast');
vi.mock('../../widgets/dialogs/showErrorDialog');
vi.mock('./completeLogin');

/**
 * With this prefix 86950001 counts as a test number, while the numbers that begin with 71 take the
 * way with a code.
 */
const config = new AppConfig({ baseUrl: '', apiUrl: '/api', testNumberPrefix: '8695' });
const GENERATE = '/common/otp/generate';
const VALIDATE = '/common/otp/validate';
const phone = { deviceId: 'phone-1', deviceType: 'android' };

let session: ReturnType<typeof sessionServices>;
let store: LoginStore;

beforeEach(() => {
  // Forgets the calls of the test before, as the counts of toasts and of completeLogin have to
  // start at zero.
  vi.resetAllMocks();
  vi.useFakeTimers();
  session = sessionServices();
  // Not made of digits alone, so the store keeps it as the customer's class and has no code to
  // compare with: the back end alone judges what is typed.
  session.answers[GENERATE] = { message: 'CQL' };
  store = new LoginStore(
    new LoginApi(container.get(ApiClient), container.get(AppInfoService)),
    session.storeData,
    config,
  );
});

afterEach(() => {
  store.dispose();
  // Once disposed, the store may leave no countdown running. This has to be counted before the
  // real timers come back.
  expect(vi.getTimerCount()).toBe(0);
  vi.useRealTimers();
});

/**
 * The value is set first, because msisdnTyped compares the number now in the field with the one
 * that the last code was sent for.
 */
function typeMsisdn(text: string): void {
  store.msisdn.value = text;
  store.msisdnTyped();
}

async function askCode(msisdn = '71-00-00-01'): Promise<void> {
  typeMsisdn(msisdn);
  await store.submitLogin();
}

const sentTo = (path: string) => session.calls.filter((call) => call.path === path).map(({ body }) => body);
const toasts = () => vi.mocked(showErrorToast).mock.calls.flat();

it('asks for a code first, and signs in with it', async () => {
  await askCode();
  expect(sentTo(GENERATE)).toEqual([{ msisdn: '71000001', ...phone, disableCount: 0, useLinkSystem: 'yes' }]);
  store.code.value = '1 2 3 4';
  await store.submitLogin();
  expect(sentTo(VALIDATE)).toEqual([{ msisdn: '71000001', token: '1234', ...phone }]);
  // The class is the message that came with the code: sendOTP stored it, and it is read back after
  // the code was accepted.
  expect(completeLogin).toHaveBeenCalledExactlyOnceWith('71000001', 'CQL');
});

// The landline number has seven digits, like the second one, but isn't reported as too short: it
// gets as far as the check for landlines.
it.each([
  ['', 'MISSING_DIGITS'],
  ['71-00-00-0', 'MISSING_DIGITS'],
  ['7.1.0', 'MISSING_DIGITS'],
  ['39-12-34-5', 'NO_MOBILE'],
])('asks no code for the number "%s"', async (msisdn, problem) => {
  await askCode(msisdn);
  // The resend button calls sendOTP without submitLogin, so the number has to be checked there as
  // well.
  await store.sendOTP();
  expect(session.calls).toEqual([]);
  expect(store.msisdnError.value).toBe(`PHONE_FIELD.${problem}`);
});

// In the last case the phone itself sees the difference, 4321 against 1234, and doesn't ask the
// back end. Lost answers show their own message, since nobody has called the code wrong.
it.each([
  [
    'a wrong code',
    { [VALIDATE]: new ApiError('CODE:X', 400) },
    '1234',
    'LOGINPAGE.CODE_NOT_MATCH_OR_EXPIRED',
  ],
  ['no network', { [VALIDATE]: offline }, '1234', offline.message],
  ['a broken gateway', { [VALIDATE]: gatewayFault }, '1234', gatewayFault.message],
  ['another code than the one told', { [GENERATE]: { message: '4321' } }, '1234', 'LOGINPAGE.CODE_NOT_MATCH'],
])('with %s nobody gets in, and the page says why', async (_case, answers, code, toast) => {
  Object.assign(session.answers, answers);
  await askCode();
  store.code.value = code;
  await store.submitLogin();
  expect(toasts()).toEqual([toast]);
  expect(completeLogin).not.toHaveBeenCalled();
  // The code stays open, so the customer can type it again without asking for another.
  expect(store.sentCode.value).not.toBeNull();
});

it('takes a told code for no class, and still has it checked', async () => {
  session.answers[GENERATE] = { message: '4321' };
  await askCode();
  expect(session.storeData.data.class).toBe('CQL');
  store.code.value = '4 3 2 1';
  await store.submitLogin();
  // A code that matches the told one is still sent: the comparison on the phone can refuse, but
  // not let in.
  expect(sentTo(VALIDATE)).toHaveLength(1);
  expect(completeLogin).toHaveBeenCalledOnce();
});

it('wants the whole code before it asks the back end', async () => {
  await askCode();
  store.code.value = '1-2';
  await store.submitLogin();
  expect(store.codeError.value).toBe('LOGINPAGE.CODE_INCOMPLETE');
  expect(sentTo(VALIDATE)).toEqual([]);
});

it('takes a code for its own number only, also when that changes while the code is on its way', async () => {
  await askCode();
  typeMsisdn('71-00-00-02');
  expect(store.sentCode.value).toBeNull();
  // Not awaited yet: sendOTP has already taken 71000002 from the field, and the number changes
  // while that request is under way.
  const asking = store.submitLogin();
  typeMsisdn('71-00-00-03');
  await asking;
  expect(store.sentCode.value).toBeNull();
  typeMsisdn('71-00-00-02');
  // The code belongs to the number it was asked for, so typing that number again is enough to
  // bring its field back.
  expect(store.sentCode.value).toEqual({ msisdn: '71000002' });
});

it('keeps the field for a code that is still good: after one key too many, and when no other could be sent', async () => {
  await askCode();
  store.code.value = '1 2 3 4';
  // Reports typing that left the number as it was, as when the mask drops a surplus key.
  typeMsisdn('71-00-00-01');
  expect(store.code.value).toBe('1 2 3 4');
  session.answers[GENERATE] = offline;
  // The failed request returns before anything is cleared, so the earlier code and the typed
  // digits remain usable.
  await store.sendOTP();
  expect(toasts()).toEqual([offline.message]);
  await store.submitLogin();
  expect(completeLogin).toHaveBeenCalledExactlyOnceWith('71000001', 'CQL');
});

it.each([
  '71000001',
  '71 00 00 01',
  '+267 71 00 00 01',
  '00267 71-00-00-01',
  '26771000001',
  '(+267) 71.00.00.01',
  '\u202a+267 71 00 00 01\u202c',
])('"%s" is the same number, typed or pasted', (text) => {
  const mask = msisdnMask('00-00-00-00');
  const nothing = { text: '', caret: 0 };
  // Adds one key at the end, with the caret behind it. The mask thus sees every beginning of the
  // number, whereas a paste gives it the whole text at once.
  const type = (before: TextEdit, key: string) =>
    mask(before, { text: before.text + key, caret: before.text.length + 1 });
  expect([...text].reduce(type, nothing).text).toBe('71-00-00-01');
  expect(mask(nothing, { text, caret: text.length }).text).toBe('71-00-00-01');
});

it('lets the first code be replaced at once, and makes each further wait a minute longer', async () => {
  await askCode();
  const waits = [store.resendPause.secondsLeft.value];
  for (let times = 0; times < 3; times++) {
    await store.sendOTP();
    waits.push(store.resendPause.secondsLeft.value);
    // Falls into the pause that has just begun, so it shows a toast and sends nothing.
    await store.sendOTP();
    vi.advanceTimersByTime(1000 * (store.resendPause.secondsLeft.value - 1));
    expect(store.resendPause.secondsLeft.value).toBe(1);
    vi.advanceTimersByTime(1000);
  }
  // The pauses are 60 × 1 − 1, 60 × 2 − 1 and 60 × 3 − 1 seconds. The count sent along lags
  // behind, because neither the first code nor its first replacement had to wait.
  expect(waits).toEqual([0, 59, 119, 179]);
  expect(sentTo(GENERATE).map((body) => (body as { disableCount: number }).disableCount)).toEqual([
    0, 0, 1, 2,
  ]);

  await store.sendOTP();
  // The fifth code for the first number has started a new pause, but another number begins at zero
  // and stops it.
  await askCode('71-00-00-02');
  expect(sentTo(GENERATE).at(-1)).toMatchObject({ msisdn: '71000002', disableCount: 0 });
  expect(store.resendPause.secondsLeft.value).toBe(0);
});

it.each([
  ['the phone has slept for a minute', 60_000, 28],
  ['its clock has been set back', -3_600_000, 88],
])('clears the code when its time is over, even if %s', async (_case, jump, secondsLeft) => {
  session.answers['/common/configs/otp-expiration'] = { expiration: 90_000 };
  await store.initLoginPage();
  await askCode();
  store.code.value = '1-2';
  // Moves the clock without firing a timer. The countdown starts at 89: a minute's sleep and one
  // tick leave 28, while a clock set back costs just the tick and leaves 88.
  vi.setSystemTime(Date.now() + jump);
  vi.advanceTimersByTime(1000);
  expect(store.codeExpiry.secondsLeft.value).toBe(secondsLeft);
  expect(store.code.value).toBe('1-2');
  vi.advanceTimersByTime(secondsLeft * 1000);
  expect(store.codeExpiry.secondsLeft.value).toBe(0);
  expect(store.code.value).toBe('');
});

it('starts without a trace of a login that was left half way, here and at the back end', async () => {
  // Neither a number nor an access token is stored, so there is nobody to log out and this value
  // survives.
  await session.storeData.keepForCustomer({ isFirst: false });
  await store.initLoginPage();
  expect(session.storeData.data.isFirst).toBe(false);

  await session.storeData.keepForCustomer({ msisdn: '71000009', userData: { puk: '1234' } });
  container.get(UserService).updateUser({ msisdn: '71000009' });
  session.storeData.liveState.setLiveValue('eshopToken', 'old');
  await store.initLoginPage();
  expect(session.storeData.data).toEqual({});
  expect(session.storeData.liveState.getLiveValue('eshopToken')).toBeUndefined();
  expect(container.get(UserService).currentUser.msisdn).toBe('');
  expect(sentTo('/disconnect')).toEqual([{ msisdn: '71000009', deviceId: 'phone-1' }]);
  // Lets timers that are still waiting run out, as afterEach accepts none.
  vi.runAllTimers();
});

it('signs in with the link of the text message', async () => {
  const resolve = '/common/otp/resolve';
  // The number comes with its country code and is cut to the national one. The code has five
  // digits: the length that is asked of typed codes doesn't apply to a link.
  session.answers[resolve] = { msisdn: '+26771000001', token: '98765' };
  await store.initLoginPage('a link&token');
  expect(sentTo(resolve)).toEqual([{ token: 'a link&token', deviceId: 'phone-1' }]);
  expect(sentTo(VALIDATE)).toEqual([{ msisdn: '71000001', token: '98765', ...phone }]);
  // No code was asked for, so no answer has named a class.
  expect(completeLogin).toHaveBeenCalledWith('71000001', undefined);

  session.answers[resolve] = new ApiError('CODE:EXPIRED_LINK;MESSAGE:Lien expiré', 400);
  await store.initLoginPage('old');
  expect(showErrorDialog).toHaveBeenCalledWith('Lien expiré');

  // An answer without number and code makes resolveLoginToken throw, which ends in a dialog and no
  // further validation.
  session.answers[resolve] = {};
  await store.initLoginPage('unanswered');
  expect(showErrorDialog).toHaveBeenCalledTimes(2);
  expect(sentTo(VALIDATE)).toHaveLength(1);
});

it.each([
  ['was refused', new ApiError('CODE:CODE_NOT_MATCH;MESSAGE:Non', 400)],
  ['is used up by a login that failed afterwards', {}],
])('tries the code of a link again when its answer was lost, but none that %s', async (_case, answer) => {
  session.answers['/common/otp/resolve'] = { msisdn: '71000001', token: '98765' };
  // A lost answer leaves the link's code in the store, so the next submitLogin sends it again
  // instead of asking for a new one.
  session.answers[VALIDATE] = offline;
  await store.initLoginPage('link');
  session.answers[VALIDATE] = answer;
  await store.submitLogin();
  expect(sentTo(VALIDATE)).toMatchObject([{ token: '98765' }, { token: '98765' }]);
  expect(sentTo(GENERATE)).toEqual([]);
  // A yes or a no has used the link up. With completeLogin mocked the page is still there after a
  // yes, and the button now asks for an ordinary code.
  await store.submitLogin();
  expect(sentTo(GENERATE)).toHaveLength(1);
});

it('lets a test number in without a code, but not without the yes of the back end', async () => {
  const auth = '/common/access/test-suite-auth';
  session.answers[auth] = new ApiError('CODE:NO;MESSAGE:Non', 400);
  await askCode('86-95-00-01');
  expect(completeLogin).not.toHaveBeenCalled();
  expect(toasts()).toEqual(['Non']);

  // The answer names the number and class to sign in with, and these go to completeLogin in place
  // of the test number.
  session.answers[auth] = { msisdn: '71000001', classType: 'OTT' };
  await store.submitLogin();
  expect(sentTo(auth)).toEqual(Array(2).fill({ code: '86950001', ...phone }));
  expect(sentTo(GENERATE)).toEqual([]);
  expect(completeLogin).toHaveBeenCalledExactlyOnceWith('71000001', 'OTT');
});
