import { expect, test, vi } from 'vitest';
import { container } from '../../core/Container';
import { WalletService } from '../../money/balances/WalletService';
import { TelcoAccount } from '../../money/telco/TelcoAccount';
import { signedInStore } from '../../testing/signedInStore';
import { coverBalances } from './balanceAfter';

test('what nobody knew is looked up again when it may have been booked, but not for the next customer', async () => {
  const storeData = await signedInStore();
  const refreshNow = vi.fn(async () => {});
  container
    .bind(WalletService, () => ({ coverBalances: () => {}, refreshNow }) as unknown as WalletService)
    .bind(TelcoAccount, () => ({ refreshMainBalance: refreshNow }) as unknown as TelcoAccount);
  vi.useFakeTimers();
  void coverBalances();
  await vi.advanceTimersByTimeAsync(6000);
  expect(refreshNow).toHaveBeenCalledTimes(4);
  await storeData.changeLine('71000002');
  await vi.advanceTimersByTimeAsync(60_000).finally(() => vi.useRealTimers());
  expect(refreshNow).toHaveBeenCalledTimes(4);
});
