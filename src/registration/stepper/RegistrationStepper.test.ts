import { beforeEach, expect, it, vi } from 'vitest';
import { ApiError } from '../../backend/ApiError';
import type { ZmyAccount } from '../../session/moneyAccount/ZmyAccount';
import { fakeBackend } from '../../testing/fakeBackend';
import { signedInStore } from '../../testing/signedInStore';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../../widgets/dialogs/showSuccessDialog';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import { RegistrationStepper } from './RegistrationStepper';

vi.mock('../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));
vi.mock('../../widgets/dialogs/showErrorDialog');
vi.mock('../../widgets/dialogs/showSuccessDialog');
vi.mock('../../widgets/toasts/showErrorToast');
vi.mock('../../core/navigation/navigation', () => ({ goHome: vi.fn(), rememberPage: () => () => true }));

const SUBSCRIBE = '/self-som/subscribe';
const CREATE = '/self-som/createFullClient';

beforeEach(() => void vi.clearAllMocks());

/** A form that is filled in and waits on its last step. */
async function filledForm(answers: Record<string, unknown>, customerClass = 'CQL') {
  const { api, calls } = fakeBackend(answers);
  // On a slow network its answer may take long.
  const account = {
    checkClientZmyState: () => new Promise(() => {}),
    checkRegistrantZmyState: async () => false,
  } as unknown as ZmyAccount;
  const stepper = new RegistrationStepper(api, await signedInStore({ class: customerClass }), account, true);
  const given = { birthDate: '17-05-1994', deliveryDate: '01-03-2020' };
  for (const [question, answer] of Object.entries(stepper.answers)) answer.text.value = `my ${question}`;
  for (const [question, text] of Object.entries(given)) {
    stepper.answers[question as keyof typeof given].text.value = text;
  }
  await stepper.start();
  await vi.waitFor(() => expect(stepper.documentType).toBeDefined());
  stepper.pictures.pictures.value = [{ kind: 'image', name: 'card.jpg', bytes: new Uint8Array([1]) }];
  stepper.hasAcceptedTerms.value = true;
  stepper.steps.show(2);
  const sent = () => calls.filter(({ path }) => path.startsWith('/self-som')).map(({ path }) => path);
  return { stepper, calls, sent };
}

it('sends what was entered, with the one kind of document that needs no list', async () => {
  const { stepper, calls } = await filledForm({ [SUBSCRIBE]: { status: '200', data: { subscription: {} } } });
  await stepper.continueStep();
  expect(calls.at(-1)?.body).toMatchObject({
    data: { dateNaissance: '1994-05-17', dateDelivrance: '2020-03-01', typePiece: 'ccc', msisdn: '71000001' },
    files: ['data:image/jpeg;base64,AQ=='],
  });
  expect(showSuccessDialog).toHaveBeenCalledOnce();
});

it('leads to the first step that has a gap, from whichever the customer jumped', async () => {
  const { stepper, sent } = await filledForm({});
  stepper.answers.birthDate.text.value = '';
  await stepper.continueStep();
  expect([stepper.steps.current.value, sent()]).toEqual([0, []]);
});

it.each([
  [{ status: '400', message: 'Ce dossier existe déjà.' }, 'Ce dossier existe déjà.'],
  [{ status: '400' }, 'SUBSCRIPTION_FAILED'],
  [new ApiError('Pas de connexion', 0), 'Pas de connexion'],
])('tells why %j is no success, and keeps everything', async (answer, text) => {
  const { stepper } = await filledForm({ [SUBSCRIBE]: answer });
  await stepper.continueStep();
  expect(showErrorDialog).toHaveBeenCalledWith(text);
  expect([stepper.steps.current.value, stepper.pictures.count]).toEqual([2, 1]);
});

it.each([new ApiError('Ce client existe déjà.', 400), { status: '400', message: 'Ce client existe déjà.' }])(
  'sends nothing for somebody from another network without a record: %j',
  async (refusal) => {
    const answers: Record<string, unknown> = { [CREATE]: refusal, [SUBSCRIBE]: { status: '200', data: {} } };
    const { stepper, sent } = await filledForm(answers, 'OTT');
    await stepper.continueStep();
    expect(sent()).toEqual([CREATE]);
    expect(showErrorToast).toHaveBeenCalledWith('Ce client existe déjà.');
    answers[CREATE] = { data: {} };
    await stepper.continueStep();
    expect(sent()).toEqual([CREATE, CREATE, SUBSCRIBE]);
  },
);
