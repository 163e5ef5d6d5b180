import { afterEach, expect, it, vi } from 'vitest';
import { container } from '../../core/Container';
import { goHome } from '../../core/navigation/navigation';
import { ZmyAccount } from '../../session/moneyAccount/ZmyAccount';
import { showPinPadSheet } from '../../session/pin/PinPadSheet';
import { UserService } from '../../session/UserService';
import { fakeBackend } from '../../testing/fakeBackend';
import { lateAnswer } from '../../testing/lateAnswer';
import { signedInStore } from '../../testing/signedInStore';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../../widgets/dialogs/showSuccessDialog';
import { showUnderWayDialog } from '../../widgets/dialogs/showUnderWayDialog';
import { RegistrationStepper } from '../stepper/RegistrationStepper';
import { Step } from './RegistrationForm';
import { SelfRegistration } from './SelfRegistration';

vi.mock('../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));
vi.mock('../selfie/FaceCheck', () => ({ FaceCheck: { load: async () => ({}) } }));

vi.mock('../../session/pin/PinPadSheet');
vi.mock('../../widgets/dialogs/showErrorDialog');
vi.mock('../../widgets/dialogs/showUnderWayDialog');
vi.mock('../../widgets/dialogs/showSuccessDialog');
vi.mock('../../widgets/toasts/showErrorToast');
vi.mock('../../core/navigation/navigation', () => ({ goHome: vi.fn(), rememberPage: () => () => true }));

afterEach(() => void vi.useRealTimers());

it('a silent back end holds nobody up: the customer begins, and the lists come when they come', async () => {
  const lists = lateAnswer<object>();
  const { api } = fakeBackend({
    '/cbw/self/list-elements': () => lists.answer,
    '/cbw/self/client-info': () => new Promise(() => {}),
  });
  const account = { checkRegistrantZmyState: async () => true } as unknown as ZmyAccount;
  const registration = new SelfRegistration(api, await signedInStore(), account, 'identification');
  const { form } = registration;
  vi.useFakeTimers();
  const started = registration.start();
  await vi.advanceTimersByTimeAsync(9_000);
  expect(form.lacksChoices).toBe(false);
  await vi.advanceTimersByTimeAsync(11_000);
  await started;
  expect(form.lacksChoices).toBe(true);
  lists.send({ regions: [{ region: 'Maun' }] });
  await vi.advanceTimersByTimeAsync(0);
  expect(form.answers.city.options).toEqual([{ name: 'Maun', value: 'Maun' }]);
});

it('whoever has an account already is told so, however late the answer comes', async () => {
  const { api } = fakeBackend({ '/cbw/self/list-elements': {} });
  const state = lateAnswer<boolean>();
  const account = { checkRegistrantZmyState: () => state.answer } as unknown as ZmyAccount;
  const registration = new SelfRegistration(api, await signedInStore(), account, 'som');
  vi.useFakeTimers();
  const started = registration.start();
  await vi.advanceTimersByTimeAsync(5_000);
  await started;
  expect(showSuccessDialog).not.toHaveBeenCalled();
  state.send(true);
  await vi.advanceTimersByTimeAsync(0);
  expect(showSuccessDialog).toHaveBeenCalledOnce();
  expect(goHome).toHaveBeenCalledOnce();
  registration.dispose();
});

it('whoever turns out to have money here only later still has to prove the address', async () => {
  const client = lateAnswer<object>();
  const { api } = fakeBackend({
    '/cbw/self/list-elements': {},
    '/cbw/self/client-info': {},
    '/wallet-manager/zmy/is-client': () => client.answer,
  });
  const storeData = await signedInStore({ hasNotZmy: true });
  const account = new ZmyAccount(api, storeData, new UserService(storeData), async () => false);
  const registration = new SelfRegistration(api, storeData, account, 'identification');
  const { form } = registration;
  const { answers, steps } = form;
  vi.useFakeTimers();
  const started = registration.start();
  await vi.advanceTimersByTimeAsync(5_000);
  await started;
  expect(form.mode.code).toBe('IDENTIF');
  for (const { text } of Object.values(answers)) text.value = '1';
  answers.proofOfAddress.text.value = '';
  steps.show(Step.INCOME);
  client.send({ isZmyClient: true });
  await vi.advanceTimersByTimeAsync(0);
  await registration.continueStep();
  expect([steps.current.value, form.mode.code]).toEqual([Step.CONTACT, 'IDENTIF_ZMY']);
  registration.dispose();
});

it.each([
  [{ status: '400', message: 'Votre dossier est déjà à l’étude.' }, 'Votre dossier est déjà à l’étude.'],
  [{ message: 'Service indisponible' }, 'CORVANE_ANSWER', showUnderWayDialog],
  [{ status: '200', message: 'OK' }, undefined],
  [{ id: 812, nom: 'Kgosi', lieuNaissance: 'Gaborone West' }, undefined],
  [{}, undefined],
])(
  'whoever has filled in the form keeps it unless the answer proves a yes: %j',
  async (answer, told, show = showErrorDialog) => {
    vi.mocked(show).mockClear();
    const { api } = fakeBackend({ '/cbw/self/subscribe': answer });
    const account = { checkClientZmyState: vi.fn() } as unknown as ZmyAccount;
    const registration = new SelfRegistration(api, await signedInStore(), account, 'som');
    expect(await registration.submit()).toBe(!told);
    expect(vi.mocked(show).mock.lastCall?.[0]).toBe(told);
  },
);

it('what is known of a customer shows to who types the PIN, not to who only gets into the phone', async () => {
  const { api } = fakeBackend({ '/cbw/self/list-elements': {}, '/cbw/self/client-info': { nom: 'Kgosi' } });
  const storeData = await signedInStore();
  const account = { hasNoZmyAccount: () => false, checkRegistrantZmyState: async () => true } as never;
  container.bind(ZmyAccount, () => account);
  vi.mocked(showPinPadSheet).mockResolvedValue(null);
  await new SelfRegistration(api, storeData, account, 'identification').start();
  await new RegistrationStepper(api, storeData, account, false).start();
  const pads = vi.mocked(showPinPadSheet).mock.calls;
  expect(pads.map(([{ allowBiometrics }]) => allowBiometrics)).toEqual([false, false]);
});
