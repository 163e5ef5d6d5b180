import { beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import { ApiError } from '../../backend/ApiError';
import { container } from '../../core/Container';
import { isBiometryOn } from '../../core/customer';
import { gatewayFault, offline, sessionServices, wrongPin } from '../../testing/sessionServices';
import { showChoiceDialog } from '../../widgets/dialogs/showChoiceDialog';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { askForBiometryUsage } from '../biometry/askForBiometryUsage';
import { BiometricUnlock } from '../biometry/BiometricUnlock';
import { toggleBiometry } from '../biometry/toggleBiometry';
import { askPin } from './askPin';
import { askVerifiedPin } from './askVerifiedPin';
import { PinKeeper } from './PinKeeper';
import { showPinPadSheet } from './PinPadSheet';
import { withKeptPin } from './withKeptPin';
import { withPin } from './withPin';

vi.mock('../../widgets/dialogs/showChoiceDialog');
vi.mock('../../widgets/dialogs/showErrorDialog');
vi.mock('../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));
vi.mock('./PinPadSheet');

const CHECK = '/wallet-manager/checkSecret';
let session: ReturnType<typeof sessionServices>;
let keeper: PinKeeper;

beforeEach(async () => {
  vi.resetAllMocks();
  session = sessionServices();
  keeper = container.get(PinKeeper);
  await session.storeData.keepForCustomer({ msisdn: '71000001' });
});

/** The customer's entries on the pads to come. */
function types(...pins: (string | null)[]): void {
  for (const pin of pins) vi.mocked(showPinPadSheet).mockResolvedValueOnce(pin);
}

const messages = () => vi.mocked(showPinPadSheet).mock.calls.map(([{ message }]) => message);

async function keptPin() {
  return { memory: keeper.pin, device: await session.secureStore.readSecureValue() };
}

it('asks until the back end accepts the PIN, and says what was wrong with the last one', async () => {
  types('1111', '2222', '1234');
  const answers = [wrongPin, wrongPin, undefined];
  Object.defineProperty(session.answers, CHECK, { get: () => answers.shift() });
  expect(await askVerifiedPin('71000001', { purpose: 'My account' })).toBe('1234');
  expect(session.calls[0]?.body).toEqual({ msisdn: '71000001', secret: '~1111' });
  expect(vi.mocked(showPinPadSheet).mock.calls.map(([{ message }]) => message)).toEqual([
    undefined,
    'WRONG_PIN',
    'WRONG_PIN',
  ]);
});

const again = { buttons: 'both', okLabel: 'TRY_AGAIN' };

it.each([
  [offline, [offline.message, again]],
  [gatewayFault, [gatewayFault.message, again]],
  [new ApiError('CODE:CLOSED;MESSAGE:Fermé jusqu’à 20 h', 400, 'CLOSED'), ['Fermé jusqu’à 20 h', {}]],
])('calls no PIN wrong that could not be checked, and sends none again unasked: %s', async (end, told) => {
  session.answers[CHECK] = end;
  types('1234');
  expect(await askVerifiedPin('71000001', { purpose: 'My account' })).toBeNull();
  expect(vi.mocked(showErrorDialog).mock.calls).toEqual([told]);
  expect(session.calls).toHaveLength(1);
});

it('asks for the PIN once more when its customer wants to try again', async () => {
  const answers = [offline, undefined];
  Object.defineProperty(session.answers, CHECK, { get: () => answers.shift() });
  vi.mocked(showErrorDialog).mockResolvedValueOnce(true);
  types('1234', '1234');
  expect(await askVerifiedPin('71000001', { purpose: 'My account' })).toBe('1234');
});

it('opens with the known PIN, and warns after a wrong one until the customer gives up', async () => {
  const open = vi.fn(async (pin: string) => {
    if (pin !== '1234') throw wrongPin;
    return 'open';
  });
  await keeper.remember('1111');
  types('2222', '1234');
  expect(await withPin('Solde', open)).toBe('open');
  expect(open.mock.calls).toEqual([['1111'], ['2222'], ['1234']]);
  types('3333', null);
  await keeper.remember('1111');
  expect(await withPin('Solde', open)).toBeUndefined();
  expect(messages()).toEqual(['PIN_CHANGED', 'WRONG_PIN', 'PIN_CHANGED', 'WRONG_PIN']);
  types('1234');
  open.mockRejectedValueOnce(offline);
  await expect(withPin('Solde', open)).rejects.toBe(offline);
});

it('asks no further once the account is blocked or the session over', async () => {
  session.answers[CHECK] = wrongPin;
  types('1111', '2222');
  session.storeData.liveState.setLiveValue('clientBlockingState', 'USER_BLOCKED');
  expect(await askVerifiedPin('71000001', { purpose: 'My account' })).toBeNull();
  await session.storeData.clearSession();
  expect(await askVerifiedPin('71000001', { purpose: 'My account' })).toBeNull();
  expect(showPinPadSheet).toHaveBeenCalledTimes(2);
});

it('keeps a PIN in memory and on the device until it is forgotten', async () => {
  await session.storeData.keepForCustomer(isBiometryOn.as(true));
  await keeper.remember('0420');
  expect(await keptPin()).toEqual({ memory: '0420', device: btoa('0420') });

  keeper.forget();
  expect(await keptPin()).toEqual({ memory: null, device: btoa('0420') });
  expect(isBiometryOn.in(session.storeData)).toBe(true);

  await keeper.switchFingerprintOff();
  expect(await keptPin()).toEqual({ memory: null, device: null });
  expect(isBiometryOn.in(session.storeData)).toBe(false);
});

it('what one tab learns of a PIN that holds no longer, the others know, too', async () => {
  const tabs = [1, 2].map(() => new BroadcastChannel('pin'));
  onTestFinished(() => tabs.forEach((tab) => void tab.close()));
  const [here, there] = tabs.map((tab) => new PinKeeper(session.storeData, session.secureStore, tab));
  for (const end of [() => here!.forget(), () => here!.takeRefusal('1111')]) {
    await there!.remember('1111');
    await end();
    await vi.waitFor(() => expect(there!.pin).toBeNull());
  }
});

it('asks once for what several places open', async () => {
  types('1234');
  const open = async (pin: string) => {
    if (pin !== '1234') throw wrongPin;
    await keeper.remember(pin);
    return 'open';
  };
  expect(await Promise.all([withPin('Solde', open), withPin('Solde', open)])).toEqual(['open', 'open']);
  expect(showPinPadSheet).toHaveBeenCalledOnce();
});

it('sends an outdated PIN once, however many want to open something with it', async () => {
  await keeper.remember('1111');
  const open = vi.fn(async () => {
    throw wrongPin;
  });
  const all = [withKeptPin(open), withKeptPin(open), withKeptPin(open)];
  expect(await Promise.all(all)).toEqual([undefined, undefined, undefined]);
  expect(open).toHaveBeenCalledOnce();

  await keeper.remember('1111');
  open.mockRejectedValue(offline);
  await expect(withKeptPin(open)).rejects.toBe(offline);
  // It may have arrived, and cost a try.
  expect(await withKeptPin(open)).toBeUndefined();
});

it('lets nobody wait long for a call that hangs, and doesn’t send its PIN again until that is typed', async () => {
  vi.useFakeTimers();
  await keeper.remember('1234');
  const hanging = vi.fn(() => new Promise<string>(() => {}));
  const open = vi.fn(async (pin: string) => {
    await keeper.remember(pin);
    return 'open';
  });
  void withPin('Opérations', hanging);
  await vi.waitFor(() => expect(hanging).toHaveBeenCalled());
  const kept = withKeptPin(open);
  const typed = withPin('Soldes', open);
  types('1234');
  await vi.advanceTimersByTimeAsync(5000);
  vi.useRealTimers();
  expect(await kept).toBeUndefined();
  expect(await typed).toBe('open');
  expect(showPinPadSheet).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ purpose: 'Soldes' }));
  expect(await withKeptPin(open)).toEqual({ opened: 'open' });
  expect([hanging, open].map(({ mock }) => mock.calls.length)).toEqual([1, 2]);
});

it.each([
  ['typed wrong', '9999', null, true],
  ['remembered', '1234', null, false],
  ['given by the fingerprint', '5678', '5678', false],
  ['given by the fingerprint to a script', undefined, '5678', false],
  ['typed for a script', undefined, null, true],
])('after a refused PIN that was %s, biometrics stay on: %s', async (_how, pin, unlocked, isKept) => {
  await session.storeData.keepForCustomer(isBiometryOn.as(true));
  await keeper.remember('1234');
  keeper.noteEntry(unlocked);
  await keeper.takeRefusal(pin);
  expect(isBiometryOn.in(session.storeData)).toBe(isKept);
  expect(await keptPin()).toEqual({ memory: null, device: isKept ? btoa('1234') : null });
  types(null, null);
  await askPin();
  await askPin();
  expect(messages()).toEqual([isKept ? undefined : 'PIN_CHANGED', undefined]);
});

it('offers the fingerprint again for the new PIN, once it is accepted', async () => {
  await session.storeData.keepForCustomer(isBiometryOn.as(true));
  await keeper.remember('1111');
  vi.mocked(showChoiceDialog).mockImplementation(async ({ actions }) => {
    actions[yes]?.onTap?.();
    return true;
  });
  const open = async (pin: string) => {
    if (pin !== '1234') throw wrongPin;
  };
  types('1234');
  await withPin('Solde', open);
  await vi.waitFor(() => expect(isBiometryOn.in(session.storeData)).toBe(true));
  expect((await keptPin()).device).toBe(btoa('1234'));
  await withPin('Solde', open);
  expect(showChoiceDialog).toHaveBeenCalledOnce();
});

it('keeps no PIN on the device without the fingerprint, and removes one that is there', async () => {
  await session.secureStore.writeSecureValue(btoa('1234'));
  await keeper.remember('1234');
  expect(await keptPin()).toEqual({ memory: '1234', device: null });
});

it('goes on without the fingerprint when the device is full: an old PIN would cost a try', async () => {
  await session.storeData.keepForCustomer(isBiometryOn.as(true));
  await keeper.remember('1234');
  session.secureStore.writeSecureValue = () => Promise.reject(new Error('The disk is full'));
  await keeper.remember('5678');
  expect(await keptPin()).toEqual({ memory: '5678', device: null });
  expect(isBiometryOn.in(session.storeData)).toBe(false);
});

it('fills in the kept PIN only for the owner of the device', async () => {
  const submit = vi.fn();
  const unlock = new BiometricUnlock(submit);
  await unlock.start();
  expect(unlock.isOffered.value).toBe(false);

  await session.storeData.keepForCustomer(isBiometryOn.as(true));
  await keeper.remember('1234');
  session.device.knowsOwner = false;
  await unlock.start();
  expect(unlock.isOffered.value).toBe(true);
  expect(submit).not.toHaveBeenCalled();

  session.device.knowsOwner = true;
  await unlock.unlock();
  expect(submit).toHaveBeenCalledExactlyOnceWith('1234');
});

it('waits for the answer to a call that carries the same PIN, and says so when that was outdated', async () => {
  await session.storeData.keepForCustomer(isBiometryOn.as(true));
  await keeper.remember('1234');
  const submit = vi.fn();
  const unlock = new BiometricUnlock(submit);
  let refuse = () => {};
  void withKeptPin(
    () =>
      new Promise((_resolve, reject) => {
        refuse = () => reject(wrongPin);
      }),
  );
  const unlocked = unlock.start();
  await vi.waitFor(() => expect(unlock.isWaiting.value).toBe(true));
  refuse();
  await unlocked;
  expect(submit).not.toHaveBeenCalled();
  expect([unlock.isOffered.value, unlock.news.value]).toEqual([false, 'PIN_CHANGED']);
});

it('switches biometrics on with a proven PIN, and off without leaving it behind', async () => {
  types(null, '1234');
  await toggleBiometry();
  expect(isBiometryOn.in(session.storeData)).toBe(false);
  await toggleBiometry();
  expect(isBiometryOn.in(session.storeData)).toBe(true);
  expect((await keptPin()).device).toBe(btoa('1234'));
  await toggleBiometry();
  expect(isBiometryOn.in(session.storeData)).toBe(false);
  expect((await keptPin()).device).toBeNull();
});

const yes = 1;
const no = 0;
const dismissed = undefined;

it.each([
  { offer: 'accepted', choice: yes, isOn: true },
  { offer: 'declined', choice: no },
  { offer: 'dismissed', choice: dismissed },
  { offer: 'accepted by a stranger', choice: yes, device: { knowsOwner: false } },
  { offer: 'accepted with nothing but a wrong PIN', choice: yes, answer: wrongPin },
  { offer: 'not made, as the device knows no biometrics', choice: yes, device: { kind: null } },
])('after a login, the offer is $offer', async ({ choice, answer, device, isOn = false }) => {
  Object.assign(session.device, device);
  session.answers[CHECK] = answer;
  vi.mocked(showChoiceDialog).mockImplementation(async ({ actions }) => {
    if (choice !== undefined) actions[choice]?.onTap?.();
    return choice !== undefined;
  });
  types('1234', null);
  await askForBiometryUsage();
  expect(isBiometryOn.in(session.storeData)).toBe(isOn);
  expect((await keptPin()).device).toBe(isOn ? btoa('1234') : null);
  expect(showChoiceDialog).toHaveBeenCalledTimes(device?.kind === null ? 0 : 1);
});
