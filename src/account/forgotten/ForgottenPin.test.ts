import { beforeEach, expect, it, vi } from 'vitest';
import { ApiClient } from '../../backend/ApiClient';
import { ApiError } from '../../backend/ApiError';
import { container } from '../../core/Container';
import { isBiometryOn } from '../../core/customer';
import { SettingsStore } from '../../core/SettingsStore';
import { PinKeeper } from '../../session/pin/PinKeeper';
import { offline, sessionServices } from '../../testing/sessionServices';
import { pickAdultBirthDate } from '../../widgets/dates/showDatePicker';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../../widgets/dialogs/showSuccessDialog';
import { ForgottenPin } from './ForgottenPin';

vi.mock('../../widgets/dates/showDatePicker');
vi.mock('../../widgets/dialogs/showErrorDialog');
vi.mock('../../widgets/dialogs/showSuccessDialog');
vi.mock('../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));

const FORGOTTEN = '/wallet-manager/forgotten-password';
const TYPES = [
  { code: 'P2P', label: 'Transfert' },
  { code: '', label: 'Aucune' },
];
let session: ReturnType<typeof sessionServices>;
let store: ForgottenPin;

beforeEach(async () => {
  vi.resetAllMocks();
  session = sessionServices();
  session.answers['/configs'] = [{ key: 'TYPE_TRANSACTION_ZMY', value: JSON.stringify(TYPES) }];
  await session.storeData.keepForCustomer({ msisdn: '71000001', ...isBiometryOn.as(true) });
  await container.get(PinKeeper).remember('1111');
  container.bind(SettingsStore, () => new SettingsStore(session.storeData, 'fr'));

  store = new ForgottenPin(container.get(ApiClient), session.storeData);
  await store.transactionTypes.load();
  vi.mocked(pickAdultBirthDate).mockResolvedValue(new Date(1994, 4, 17));
  await store.pickBirthDateForPinReset();
  store.balance.value = 'P 1 250,50';
  store.chooseType('P2P');
  store.amount.value = '75';
});

it('sends the answers as the back end takes them', async () => {
  session.answers[FORGOTTEN] = { TXNSTATUS: 200 };
  expect(store.birthDateText.value).toBe('17-05-1994');
  await store.submit();
  expect(session.calls.at(-1)?.body).toEqual({
    msisdn: '71000001',
    balance: '1250.50',
    birthDate: '1994-05-17',
    transactionType: 'P2P',
    transactionAmount: '75',
    appliSource: 'YONDO',
  });
});

it.each([
  ['a new PIN', { TXNSTATUS: 200 }, undefined, false],
  ['a no', { TXNSTATUS: 400 }, 'SETTINGS.FORGET_PIN_CHANGE_FAILED', false],
  ['a status that is no number', { TXNSTATUS: '200' }, 'SETTINGS.FORGET_PIN_CHANGE_FAILED', false],
  // It may still hold, and the fingerprint be the only one who knows it.
  ['no answer', offline, 'SETTINGS.FORGET_PIN_UNKNOWN', true],
])('after %s the old PIN isn’t sent by itself', async (_case, answer, problem, isFingerprintOn) => {
  session.answers[FORGOTTEN] = answer;
  await store.submit();
  expect(vi.mocked(showErrorDialog).mock.calls.flat()).toEqual(problem ? [problem] : []);
  expect(showSuccessDialog).toHaveBeenCalledTimes(problem ? 0 : 1);
  expect(session.pages()).toEqual(problem ? [] : ['/home']);
  expect(container.get(PinKeeper).pin).toBeNull();
  expect(isBiometryOn.in(session.storeData)).toBe(isFingerprintOn);
  expect(await session.secureStore.readSecureValue()).toBe(isFingerprintOn ? btoa('1111') : null);
});

it('whoever has guessed too often reads where to go instead', async () => {
  session.answers[FORGOTTEN] = new ApiError('CODE:X;MESSAGE:Passez dans une agence', 400, 'X');
  await store.submit();
  expect(showErrorDialog).toHaveBeenCalledExactlyOnceWith('Passez dans une agence');
});

it.each([
  ['0', true],
  ['12,5', true],
  // Typed for a thousand, it would go as one pula.
  ['1,000', false],
  ['1,250.50', false],
  ['P', false],
])('a balance of "%s" may be sent: %s', (balance, maySubmit) => {
  store.balance.value = balance;
  expect(store.maySubmit.value).toBe(maySubmit);
});

it('an amount that is no longer asked for is no answer', () => {
  expect(store.maySubmit.value).toBe(true);
  store.chooseType('');
  expect([store.asksAmount.value, store.maySubmit.value]).toEqual([false, false]);
});
