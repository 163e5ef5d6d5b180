import { describe, expect, it, vi } from 'vitest';
import { ApiError } from '../../backend/ApiError';
import { checkPin } from '../../session/pin/checkPin';
import { lateAnswer } from '../../testing/lateAnswer';
import { signedInStore } from '../../testing/signedInStore';
import { MainAccountStore } from './MainAccountStore';
import type { WalletBalance } from './WalletBalance';
import type { WalletService } from './WalletService';

vi.mock('../../session/pin/checkPin', () => ({ checkPin: vi.fn() }));

const line = (code: string, amount: number): WalletBalance => ({
  code,
  amount,
  title: 'Compte',
  disabled: false,
});

describe('MainAccountStore', () => {
  it('shows the stored account once the PIN is accepted, then the present one', async () => {
    const storeData = await signedInStore({ walletAccounts: 'no list' });
    const refreshBalances = vi.fn(async () => [line('12', 70), line('21', 5)]);
    const open = () => new MainAccountStore(storeData, { refreshBalances } as unknown as WalletService);
    const first = open();
    expect(await first.loadWallets('~')).toEqual({ type: 'loaded' });
    expect(first.accounts.value).toMatchObject([{ code: '12', amount: 70, title: 'Compte' }]);
    expect(checkPin).not.toHaveBeenCalled();
    const stored = JSON.parse(String(storeData.data.walletAccounts));
    expect(stored).toMatchObject([{ code: '12', balance: 70, name: 'Compte' }]);

    const { answer, send } = lateAnswer<WalletBalance[]>();
    refreshBalances.mockReturnValueOnce(answer);
    const second = open();
    await second.loadWallets('~');
    expect(second.accounts.value).toMatchObject([{ code: '12', amount: 70, title: 'Compte' }]);
    send([line('12', 60)]);
    await vi.waitFor(() => expect(second.accounts.value).toMatchObject([{ amount: 60 }]));

    const refused = open();
    vi.mocked(checkPin).mockRejectedValueOnce(new ApiError('Pas de connexion', 0));
    expect(await refused.loadWallets('~')).toEqual({ type: 'failed', message: 'Pas de connexion' });
    vi.mocked(checkPin).mockRejectedValueOnce(new ApiError('CODE:INVALID_PIN;MESSAGE:Non', 400));
    await expect(refused.loadWallets('~')).rejects.toThrow('INVALID_PIN');
    expect(refused.accounts.value).toEqual([]);
  });
});
