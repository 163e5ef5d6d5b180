import { expect, it, vi } from 'vitest';
import { container } from '../../core/Container';
import { PinKeeper } from '../../session/pin/PinKeeper';
import { fakeBackend } from '../../testing/fakeBackend';
import { signedInStore } from '../../testing/signedInStore';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import { TelcoAccount } from '../telco/TelcoAccount';
import { refreshShownBalances } from './refreshShownBalances';
import { WalletService } from './WalletService';

vi.mock('../../core/navigation/navigation', () => ({ rememberPage: () => () => true }));
vi.mock('../../widgets/toasts/showErrorToast', () => ({ showErrorToast: vi.fn() }));

it('brings up to date what the customer sees, and says when that fails', async () => {
  const { api, answers } = fakeBackend({
    '/wallet-manager/zmy/balances': [{ code: '12', balance: 75 }],
    '/wallet-manager/zmy/wallets': [{ code: '12', name: 'Compte principal' }],
    '/accountState': { sousComptesZte: [], mainBalanceRi: '12.5' },
  });
  const storeData = await signedInStore();
  const wallets = new WalletService(api, storeData);
  const telco = new TelcoAccount(api, storeData);
  container.bind(WalletService, () => wallets).bind(TelcoAccount, () => telco);
  const shown = () => [wallets.mainBalance?.amount, telco.mainBalance?.balance];
  await container.get(PinKeeper).remember('2468');
  await refreshShownBalances();
  expect(shown()).toEqual([undefined, undefined]);

  wallets.balanceShown.value = true;
  storeData.liveState.setLiveValue('telcoVisible', true);
  await refreshShownBalances();
  expect(shown()).toEqual([75, '12.5']);
  expect(showErrorToast).not.toHaveBeenCalled();
  answers['/accountState'] = new Error('offline');
  await refreshShownBalances();
  expect(showErrorToast).toHaveBeenCalledOnce();
});
