import { expect, it, vi } from 'vitest';
import { ApiError } from '../../backend/ApiError';
import { fakeBackend } from '../../testing/fakeBackend';
import { signedInStore } from '../../testing/signedInStore';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import { TelcoAccount } from '../telco/TelcoAccount';
import { TelcoCardStore } from './TelcoCardStore';

const isStillThere = vi.fn(() => true);
vi.mock('../../core/navigation/navigation', () => ({ rememberPage: () => isStillThere }));
vi.mock('../../widgets/toasts/showErrorToast', () => ({ showErrorToast: vi.fn() }));

it('stays hidden until there is a balance to show', async () => {
  const { api, answers } = fakeBackend({ '/accountState': new ApiError('Notre faute', 500) });
  const storeData = await signedInStore();
  const card = new TelcoCardStore(new TelcoAccount(api, storeData));
  await card.toggleRevealed();
  expect([card.isRevealed, card.amount]).toEqual([false, undefined]);
  // Over the next page it would be read as a word about that.
  isStillThere.mockReturnValueOnce(false);
  await card.toggleRevealed();
  expect(showErrorToast).toHaveBeenCalledExactlyOnceWith('Notre faute');

  answers['/accountState'] = { sousComptesZte: [], mainBalanceRi: '12.5' };
  await card.toggleRevealed();
  expect([card.isRevealed, card.amount]).toEqual([true, 12.5]);
  await card.toggleRevealed();
  expect(card.isRevealed).toBe(false);

  // Somebody looks over the customer's shoulder while the network is slow.
  answers['/accountState'] = () => new Promise(() => {});
  await card.toggleRevealed();
  expect(card.isRevealed).toBe(true);
  await card.toggleRevealed();
  expect(card.isRevealed).toBe(false);
});
