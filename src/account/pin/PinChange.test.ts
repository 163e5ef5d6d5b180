import { beforeEach, expect, it, vi } from 'vitest';
import { ApiClient } from '../../backend/ApiClient';
import { ApiError } from '../../backend/ApiError';
import { container } from '../../core/Container';
import { PinKeeper } from '../../session/pin/PinKeeper';
import { fakeBackend } from '../../testing/fakeBackend';
import { offline, sessionServices, wrongPin } from '../../testing/sessionServices';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../../widgets/dialogs/showSuccessDialog';
import { showUnderWayDialog } from '../../widgets/dialogs/showUnderWayDialog';
import { PinChange } from './PinChange';

vi.mock('../../widgets/dialogs/showErrorDialog');
vi.mock('../../widgets/dialogs/showSuccessDialog');
vi.mock('../../widgets/dialogs/showUnderWayDialog');
vi.mock('../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));

const CHANGE = '/wallet-manager/change-pin';
let session: ReturnType<typeof sessionServices>;
const changeOf = (justTyped?: string) => new PinChange(container.get(ApiClient), justTyped);

beforeEach(async () => {
  vi.resetAllMocks();
  session = sessionServices();
  await container.get(PinKeeper).remember('1111');
});

function typed(currentPin: string, newPin: string, confirmation: string, change = changeOf()) {
  change.currentPin.value ||= currentPin;
  change.newPin.value = newPin;
  change.confirmation.value = confirmation;
  return change;
}

it.each([
  ['1111', '2222', '2222', { maySubmit: true, differs: false }],
  ['1111', '2222', '2223', { maySubmit: false, differs: true }],
  ['1111', '22222', '2222', { maySubmit: false, differs: true }],
  ['1111', '2222', '222', { maySubmit: false, differs: false }],
  ['1111', '222222', '222222', { maySubmit: true, differs: false }],
  ['', '2222', '2222', { maySubmit: false, differs: false }],
  ['1111', '', '', { maySubmit: false, differs: false }],
])('with "%s", "%s" and "%s" typed: %j', (current, pin, confirmation, { maySubmit, differs }) => {
  const change = typed(current, pin, confirmation);
  expect([change.maySubmit.value, change.differs.value]).toEqual([maySubmit, differs]);
});

it('leaves the new PIN to nobody else, however late the answer comes', async () => {
  const { api, answers } = fakeBackend({});
  answers[CHANGE] = async () => {
    await session.storeData.clearSession();
    return { status: 200 };
  };
  container.bind(ApiClient, () => api);
  await typed('1111', '2222', '2222').submit();
  expect(showSuccessDialog).toHaveBeenCalledOnce();
  expect(container.get(PinKeeper).pin).toBeNull();
});

it('sends all three scrambled, and goes on with the new PIN even if the device can’t keep it', async () => {
  session.secureStore.writeSecureValue = () => Promise.reject(new Error('The disk is full'));
  const forget = vi.spyOn(container.get(PinKeeper), 'forget');
  await typed('1111', '2222', '2222').submit();
  const body = {
    pin: '~1111',
    newPin: '~2222',
    confirmPin: '~2222',
    currency: 'BWP',
  };
  expect(session.calls).toEqual([{ path: CHANGE, body }]);
  expect(showSuccessDialog).toHaveBeenCalledOnce();
  expect(container.get(PinKeeper).pin).toBe('2222');
  // By this the other tabs learn that the old one is over.
  expect(forget).toHaveBeenCalledOnce();
  expect(session.pages()).toEqual(['/home']);
});

it.each([
  [
    'refused with a reason',
    new ApiError('CODE:WEAK;MESSAGE:Trop simple', 400, 'WEAK'),
    'Trop simple',
    '1111',
  ],
  ['refused without one', new ApiError('Non', 400), 'SETTINGS.PIN_CHANGE_FAILED', '1111'],
  ['lost on its way', offline, 'SETTINGS.PIN_CHANGE_UNKNOWN', null],
])('a change that is %s claims nothing; the old PIN goes on only where it holds', async (...row) => {
  const [, answer, message, pin] = row;
  session.answers[CHANGE] = answer;
  await typed('1111', '2222', '2222').submit();
  expect(showErrorDialog).toHaveBeenCalledExactlyOnceWith(message);
  expect(showSuccessDialog).not.toHaveBeenCalled();
  expect(container.get(PinKeeper).pin).toBe(pin);
});

it('a change that is answered in words only is neither claimed nor doubted', async () => {
  session.answers[CHANGE] = { message: 'Service indisponible' };
  const change = typed('1111', '2222', '2222');
  await change.submit();
  // One more tap would send a PIN that may be the former one by now.
  expect(change.maySubmit.value).toBe(false);
  const text = 'CORVANE_ANSWER\nSETTINGS.PIN_CHANGE_TRACE';
  expect(showUnderWayDialog).toHaveBeenCalledExactlyOnceWith(text);
  expect([showSuccessDialog, showErrorDialog].flatMap((show) => vi.mocked(show).mock.calls)).toEqual([]);
  expect(container.get(PinKeeper).pin).toBeNull();
});

it('sends what the customer has typed before once: if that is refused, the current PIN is asked for', async () => {
  session.answers[CHANGE] = wrongPin;
  const change = typed('', '2222', '2222', changeOf('8695'));
  expect([change.asksCurrentPin.value, change.maySubmit.value]).toEqual([false, true]);
  await change.submit();
  expect(session.calls[0]?.body).toMatchObject({ pin: '~8695' });
  expect([change.asksCurrentPin.value, change.maySubmit.value]).toEqual([true, false]);
  expect(change.currentPinError.value).toBe('Non');
  expect(showErrorDialog).not.toHaveBeenCalled();
});
