import { expect, it, vi } from 'vitest';
import { ApiError } from '../../backend/ApiError';
import { fakeBackend, signedInStore } from '../../testing/fakeBackend';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import { TelcoAccount } from '../telco/TelcoAccount';
import { TelcoCardStore } from './TelcoCardStore';

vi.mock('../../widgets/toasts/showErrorToast', () => ({ showErrorToast: vi.fn() }));

it('stays hidden until there is a balance to show', async () => {
  const { api, answers } = fakeBackend({ '/accountState': new ApiError('Notre faute', 500) });
  const storeData = await signedInStore();
  const card = new TelcoCardStore(new TelcoAccount(api, storeData), storeData.liveState);
  await card.toggleRevealed();
  expect([card.isRevealed, card.amount]).toEqual([false, undefined]);
  expect(showErrorToast).toHaveBeenCalledExactlyOnceWith('Notre faute');

  answers['/accountState'] = { sousComptesZte: [], mainBalanceRi: '12.5' };
  await card.toggleRevealed();
  expect([card.isRevealed, card.amount]).toEqual([true, 12.5]);
  await card.toggleRevealed();
  expect(card.isRevealed).toBe(false);
});
