import { beforeEach, expect, test, vi } from 'vitest';
import type { WalletBalance } from '../../../money/balances/WalletBalance';
import { signedInStore } from '../../../testing/signedInStore';
import { InterWalletTransferStore } from './InterWalletTransferStore';

vi.mock('../../../core/translations/translate', () => ({ translate: String }));
vi.mock('../../../widgets/format/currentLocaleTag', () => ({ currentLocaleTag: () => 'fr_BW' }));

beforeEach(() => signedInStore());

const wallet = (code: string, amount: number): WalletBalance => ({ code, amount, disabled: false });

async function openForm(...lines: WalletBalance[]): Promise<InterWalletTransferStore> {
  const wallets = { findWallets: async () => [], refreshBalances: async () => lines };
  const form = new InterWalletTransferStore(wallets);
  await form.loadTransferWallets('2468');
  return form;
}

test('the only sub-wallet is chosen, and gives no more than it holds', async () => {
  const form = await openForm(wallet('12', 5), wallet('21', 500));
  const allowed = ['', '0', '500', '501'].filter((text) => {
    form.amountEntry.text.value = text;
    return form.move.value;
  });
  expect(allowed).toEqual(['500']);
  form.amountEntry.text.value = '20';
  expect(form.move.value).toEqual({ from: wallet('21', 500), to: wallet('12', 5), amount: 20 });
});

test('of several the customer chooses; an empty one can’t be', async () => {
  const [full, empty] = [wallet('21', 500), wallet('22', 0)];
  const form = await openForm(wallet('12', 5), full, empty);
  expect(form.selectedSource.value).toBeUndefined();
  form.selectSource(full);
  form.selectSource(empty);
  expect(form.selectedSource.value).toBe(full);
  expect((await openForm(wallet('12', 5), empty)).selectedSource.value).toBeUndefined();
});

test('whoever has savings is never told otherwise: without the list of accounts none opens', async () => {
  vi.useFakeTimers();
  const refreshBalances = vi.fn(async () => [wallet('12', 5)]);
  const form = new InterWalletTransferStore({ findWallets: () => new Promise(() => {}), refreshBalances });
  const opened = expect(form.loadTransferWallets('2468')).rejects.toThrow('ERROR_WHILE_OPERATION');
  await vi.advanceTimersByTimeAsync(15_000);
  await opened;
  expect(refreshBalances).not.toHaveBeenCalled();
  vi.useRealTimers();
});
