import { beforeEach, expect, it, vi } from 'vitest';
import { ApiClient } from '../../backend/ApiClient';
import { ApiError } from '../../backend/ApiError';
import { container } from '../../core/Container';
import { askPin } from '../../session/askPin';
import { fakeBackend, signedInStore } from '../../testing/fakeBackend';
import { confirmPendingWithdrawal } from './confirmPendingWithdrawal';

const { told } = vi.hoisted(() => ({ told: [] as string[] }));
vi.mock('../../session/askPin', () => ({ askPin: vi.fn(async () => '~2468') }));
vi.mock('../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));
vi.mock('../../widgets/format/formatMoney', () => ({ formatMoney: (value: number) => `${value} P` }));
vi.mock('../../widgets/dialogs/showSuccessDialog', () => ({
  showSuccessDialog: async (text: string) => told.push(`yes: ${text}`),
}));
vi.mock('../../widgets/dialogs/showErrorDialog', () => ({
  showErrorDialog: async (text: string) => told.push(`no: ${text}`),
}));
vi.mock('../../widgets/dialogs/showUnknownOutcome', () => ({
  showUnknownOutcome: async (text: string) => told.push(`unknown: ${text}`),
}));

const PATH = '/wallet-manager/confirm-transaction';
const withdrawal = { transactionId: 'CO1', date: new Date(), initiator: '71900100', amount: 150 };

beforeEach(() => void told.splice(0));

async function confirm(answer: unknown) {
  const { api, calls } = fakeBackend({ [PATH]: answer });
  const { liveState } = await signedInStore();
  container.bind(ApiClient, () => api);
  liveState.setLiveValue('pendingCashout', 2);
  await confirmPendingWithdrawal(withdrawal);
  return { calls, left: liveState.getLiveValue('pendingCashout') };
}

it.each([
  ['a yes', { message: 'Confirmé' }, 'yes: Confirmé', 1],
  ['a yes without words', {}, 'yes: TRANSFERT_PAGE.CASHOUT_CONFIRMED', 1],
  ['a no', new ApiError('CODE:X;MESSAGE:Trop tard', 400, 'X'), 'no: Trop tard', 2],
  ['no answer', new ApiError('offline', 0), 'unknown: 150 P', 2],
  ['the sign-in page of a Wi-Fi', '<h1>Wi-Fi</h1>', 'unknown: 150 P', 2],
  ['a blocked account, which the app has told of', new ApiError('', 400, 'USER_BLOCKED'), undefined, 2],
])('after %s the customer reads what became of the money', async (_case, answer, words, left) => {
  expect((await confirm(answer)).left).toBe(left);
  expect(told).toEqual(words ? [words] : []);
});

it('sends nothing without the PIN', async () => {
  vi.mocked(askPin).mockResolvedValueOnce(null);
  expect((await confirm({})).calls).toEqual([]);
  expect(told).toEqual([]);
});
