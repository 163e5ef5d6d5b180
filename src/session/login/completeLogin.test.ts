/*
 * Follows a sign-in from the accepted code to the open home page, or back out of it, by calling
 * completeLogin with the services that sessionServices sets up. Flags on session.money shape the
 * money account, session.answers the back end, and configs what the operator has switched on.
 * Single methods of the services are replaced to fail, to hang or to note what was stored at that
 * moment. The outcome is read from the stored data, the page stack and the recorded events. The
 * last tests also cover changeLine and checkCustomerProfiles, which deal with the same profiles.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { ApiError } from '../../backend/ApiError';
import { BackendEvents } from '../../backend/BackendEvents';
import { readConfigsFrom } from '../../backend/configValue';
import { EventTracker } from '../../backend/EventTracker';
import { container } from '../../core/Container';
import { pause } from '../../core/values/pause';
import { offline, sessionServices } from '../../testing/sessionServices';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import { askForBiometryUsage } from '../biometry/askForBiometryUsage';
import { checkCustomerProfiles } from '../checkCustomerProfiles';
import { ZmyAccount } from '../moneyAccount/ZmyAccount';
import { changeLine } from '../startLine';
import { UserService } from '../UserService';
import { completeLogin } from './completeLogin';

vi.mock('../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));
vi.mock('../../widgets/dialogs/showErrorDialog');
vi.mock('../../widgets/toasts/showErrorToast');
vi.mock('../biometry/askForBiometryUsage');

const PROFILES = '/profil/get-client-profils';
let session: ReturnType<typeof sessionServices>;
let configs: Record<string, unknown>;

beforeEach(() => {
  vi.resetAllMocks();
  session = sessionServices();
  configs = {};
  // Looks the key up at the time of the question, so a test can still switch something on after
  // this.
  readConfigsFrom({ valueOf: (key) => configs[key] as never });
  // Every test starts on this page: finding it alone in the stack at the end means that home was
  // not opened.
  void session.navigator.openRoute('/login');
});

const logIn = (customerClass = 'CQL') => completeLogin('71000001', customerClass);

it('opens home alone, with a new profile and the wallets on their way', async () => {
  // Someone else's profile is still in memory. Its puk must be gone afterwards, not mixed into
  // that of the new customer.
  container.get(UserService).updateUser({ msisdn: '71000009', puk: '1234' });
  await logIn('OTT');
  expect(session.storeData.data).toMatchObject({ msisdn: '71000001', logged: true, class: 'OTT' });
  expect(container.get(UserService).currentUser).toMatchObject({ msisdn: '71000001', class: 'OTT', puk: '' });
  // Home has replaced the login page, so going back doesn't lead to the form again.
  expect(session.pages()).toEqual(['/home/']);
  expect(session.events).toEqual(['login_success 71000001', 'access_to_otts ', 'preloaded']);
  expect(askForBiometryUsage).toHaveBeenCalledOnce();
});

it('tells of a blocked account once home is open', async () => {
  const told: string[][] = [];
  // Notes the page stack at the time of the call, which shows that home was already open and that
  // the news came once.
  const userBlocked = async () => void told.push(session.pages());
  container.bind(BackendEvents, () => ({ userBlocked }) as unknown as BackendEvents);
  session.money.isBlockNews = true;
  await logIn();
  expect(told).toEqual([['/home/']]);
});

it('keeps the session only once the back end lets the customer in: the app may be closed before', async () => {
  const account = container.get(ZmyAccount);
  const { storedCustomer } = session.storeData;
  const kept: unknown[] = [];
  // Takes the place of the check, and notes what a restart of the app would find at this point: no
  // customer yet. By the time of the biometric offer the number is stored.
  account.checkClientZmyState = async () => void kept.push(storedCustomer.value);
  vi.mocked(askForBiometryUsage).mockImplementation(async () => void kept.push(storedCustomer.value));
  await logIn();
  expect(kept).toEqual([undefined, '71000001']);
});

it('waits for no tracking id, and not long for a name', async () => {
  vi.useFakeTimers();
  // Neither promise ever settles. A login that waited for them without a limit would hang at the
  // await below.
  container.get(EventTracker).startCustomer = () => new Promise(() => {});
  container.get(ZmyAccount).loadUserProfile = () => new Promise(() => {});
  const login = logIn();
  await vi.advanceTimersByTimeAsync(5000);
  await login;
  expect(session.pages()).toEqual(['/home/']);
  vi.useRealTimers();
});

it('lets nobody wait long for the state of the money account, and nobody stay whose account is closed', async () => {
  vi.useFakeTimers();
  // Held on to before it is replaced, so that the late check can still give the answer for a
  // barred account.
  const { checkClientZmyState } = container.get(ZmyAccount);
  container.get(ZmyAccount).checkClientZmyState = async (msisdn) => {
    await pause(20_000);
    return checkClientZmyState(msisdn);
  };
  session.money.isBarred = true;
  const login = logIn();
  // Five seconds are enough for home to open, although the check takes twenty. Its verdict still
  // counts when it comes 15 seconds later: the customer is told and sent to the welcome page.
  await vi.advanceTimersByTimeAsync(5000);
  await login;
  expect(session.pages()).toEqual(['/home/']);
  await vi.advanceTimersByTimeAsync(15_000);
  expect(showErrorDialog).toHaveBeenCalledWith('LOGINPAGE.NOT_AUTHORIZED');
  expect(session.pages()).toEqual(['/welcome']);
  vi.useRealTimers();
});

it('goes on when the biometric offer fails, and makes none without a money account', async () => {
  vi.mocked(askForBiometryUsage).mockRejectedValue(new Error('No authenticator'));
  await logIn();
  expect(session.pages()).toEqual(['/home/']);
  // With this class the event access_to_otts is missing, which the login as OTT did record.
  expect(session.events).toEqual(['login_success 71000001', 'preloaded']);

  session.money.isMissing = true;
  await logIn();
  // The one call stems from the first login, whose offer failed; the second login adds none.
  expect(askForBiometryUsage).toHaveBeenCalledOnce();
});

it('leaves the customer where the offer of a money account has led', async () => {
  configs.ENABLED_CHECK_CUSTOMER_PROFIL = true;
  session.answers[PROFILES] = new ApiError("99033;Ce numéro n'a pas de compte", 400);
  session.money.isElsewhere = true;
  await logIn();
  expect(session.storeData.data.logged).toBe(true);
  // The customer is signed in, but home isn't opened over the place where the offer has led.
  expect(session.pages()).toEqual(['/login']);
});

it('refuses a barred account and keeps no session', async () => {
  session.money.isBarred = true;
  vi.mocked(showErrorDialog).mockImplementation(async () => {
    // Checked while the dialog is open: the session has to be gone before the customer reads the
    // refusal, as the app may be closed right there.
    expect(session.storeData.data).toEqual({});
    return false;
  });
  await logIn();
  expect(showErrorDialog).toHaveBeenCalledWith('LOGINPAGE.NOT_AUTHORIZED');
  expect(session.pages()).toEqual(['/welcome']);
  expect(session.calls.filter(({ path }) => path === '/disconnect')).toHaveLength(1);
});

it('stops when the back end ends the session meanwhile', async () => {
  // The check itself succeeds, but the session has vanished by its end. The login must notice that
  // and not go on to the offer or to home.
  container.get(ZmyAccount).checkClientZmyState = async () => void (await session.storeData.clearSession());
  await logIn();
  expect(askForBiometryUsage).not.toHaveBeenCalled();
  expect(session.pages()).toEqual(['/login']);
});

it('undoes a login that fails half way', async () => {
  container.get(ZmyAccount).checkClientZmyState = async () => {
    throw offline;
  };
  await logIn();
  // Nothing of the half-made session stays, and the customer is still on the login page to try
  // again.
  expect(session.storeData.data).toEqual({});
  expect(showErrorToast).toHaveBeenCalledWith(offline.message);
  expect(session.pages()).toEqual(['/login']);
});

// A merchant counts as CHANNEL and any other client as SUBSCRIBER. Whatever the answer leaves out
// is stored as null, which toMatchObject tells apart from a missing value.
it.each([
  [
    { inProfil: { message: 'GOLD' }, ZmyProfilResult: { isZmyClient: true, isMarchand: true } },
    'GOLD',
    'CHANNEL',
  ],
  [{ inProfil: { message: 'GOLD' }, ZmyProfilResult: { isZmyClient: true } }, 'GOLD', 'SUBSCRIBER'],
  [{ ZmyProfilResult: { isZmyClient: false } }, null, null],
  [null, null, null],
])('learns the profiles of each line from %j where the operator wants it', async (answer, telco, zmy) => {
  session.answers[PROFILES] = answer;
  await logIn();
  expect(session.calls).toEqual([]);
  configs.ENABLED_CHECK_CUSTOMER_PROFIL = true;
  // Signing in and changing the line both have to ask. The expected number is read after each
  // start, so the request must name the line that is then the customer's own.
  for (const start of [logIn, () => changeLine('71000006')]) {
    await start();
    expect(session.calls.at(-1)?.body).toEqual({ msisdn: session.storeData.ownNumber });
    expect(session.storeData.data).toMatchObject({ TELCO_PROFIL: telco, ZMY_PROFIL: zmy });
  }
});

it('home asks again for profiles whose answer was lost, until somebody has said that there are none', async () => {
  configs.ENABLED_CHECK_CUSTOMER_PROFIL = true;
  session.answers[PROFILES] = offline;
  await logIn();
  session.answers[PROFILES] = new ApiError("99033;Ce numéro n'a pas de compte", 400);
  for (let visit = 0; visit < 2; visit++) await checkCustomerProfiles();
  // One request comes from the login and one from the first visit. That visit is told that there
  // is no account, which settles the matter, so the second visit asks nothing.
  expect(session.calls.filter(({ path }) => path === PROFILES)).toHaveLength(2);
  expect(session.money.isMissing).toBe(true);
});

it('home doesn’t ask for profiles that the sign-in has asked for and no longer waits for', async () => {
  vi.useFakeTimers();
  configs.ENABLED_CHECK_CUSTOMER_PROFIL = true;
  // Stays unanswered, so the request of the sign-in is still open when home asks for the same
  // profiles; a second one would show up in the count.
  session.answers[PROFILES] = new Promise(() => {});
  const login = logIn();
  await vi.advanceTimersByTimeAsync(5000);
  await login;
  void checkCustomerProfiles();
  expect(session.calls.filter(({ path }) => path === PROFILES)).toHaveLength(1);
  vi.useRealTimers();
});
