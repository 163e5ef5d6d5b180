import { beforeEach, describe, expect, it, vi } from 'vitest';
import { ApiClient } from '../../backend/ApiClient';
import { configValue } from '../../backend/configValue';
import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { TariffService } from '../../money/tariffs/TariffService';
import { MemoryJsonStore } from '../../platform/JsonStore';
import { fakeBackend } from '../../testing/fakeBackend';
import { fakeVault } from '../../testing/fakeVault';
import { signedInStore } from '../../testing/signedInStore';
import { askAnew, checkPendingWithdrawals, noteEnd } from './checkPendingWithdrawals';

vi.mock('../../backend/configValue', () => ({ configValue: vi.fn() }));

const row = (transactionId: unknown, more = {}) => ({
  transactionId,
  date: new Date().toISOString(),
  initiator: '71900100',
  amount: '150.5',
  ...more,
});

async function pendingRows(rows: unknown, tariffs: unknown, live: Record<string, unknown> = {}) {
  const backend = fakeBackend({ '/wallet-manager/pending-transactions': rows, '/tarifs': tariffs });
  const storeData = await signedInStore();
  for (const [key, value] of Object.entries(live)) storeData.liveState.setLiveValue(key, value);
  container
    .bind(ApiClient, () => backend.api)
    .bind(TariffService, () => new TariffService(backend.api, storeData));
  return { ...backend, count: () => storeData.liveState.getLiveValue('pendingCashout') };
}

const tariffs = {
  COUT: { services: { main: { name: 'PRINCIPAL', fees: [{ from: 1, to: 500, value: '2%' }] } } },
};

describe('checkPendingWithdrawals', () => {
  beforeEach(() => {
    vi.clearAllMocks();
    vi.mocked(configValue).mockImplementation((name) => (name === 'CASHOUT_EXPIRY_TIME' ? 20 : true));
  });

  it('asks once about each that has not expired', async () => {
    const { count } = await pendingRows(
      [
        row(9, { date: '2026-03-01T08:00:00' }),
        row(' 7 ', { tax: 1 }),
        row(8),
        row(10, { date: '' }),
        row(''),
      ],
      tariffs,
    );
    const ids = async () => (await checkPendingWithdrawals()).map(({ transactionId }) => transactionId);
    const [first] = await checkPendingWithdrawals();
    expect(first).toMatchObject({ transactionId: '7', amount: 150.5, fee: 3.01, tax: 1 });
    expect([await ids(), count()]).toEqual([['7', '8'], 3]);
    await noteEnd(first!, 'refused');
    expect(await ids()).toEqual(['8']);
    askAnew();
    expect(await ids()).toEqual(['7', '8']);
    await noteEnd(first!, 'unknown');
    askAnew();
    expect(await ids()).toEqual(['8']);
  });

  it('asks nothing that was answered in another tab', async () => {
    await pendingRows([row(7), row(8), row(9)], tariffs);
    const device = new MemoryJsonStore();
    device.values.set('nerio', { logged: true, msisdn: '71000001' });
    const tabs = [new StoreData(device, fakeVault), new StoreData(device, fakeVault)];
    for (const tab of tabs) await tab.loadStoreData();
    const seen: string[][] = [];
    for (const tab of [...tabs, ...tabs]) {
      container.bind(StoreData, () => tab);
      const pending = await checkPendingWithdrawals();
      seen.push(pending.map(({ transactionId }) => transactionId));
      if (pending[0]) await noteEnd(pending[0], 'ignored');
    }
    expect(seen).toEqual([['7', '8', '9'], ['8', '9'], ['9'], []]);
  });

  it('remembers what was answered where a full phone stores no more', async () => {
    await pendingRows([row(7), row(8), row(9)], tariffs);
    const device = new MemoryJsonStore();
    device.values.set('nerio', { logged: true, msisdn: '71000001' });
    const storeData = new StoreData(device, fakeVault);
    await storeData.loadStoreData();
    container.bind(StoreData, () => storeData);
    const [first, second, third] = await checkPendingWithdrawals();
    await noteEnd(first!, 'ignored');
    device.update = async () => {
      throw new DOMException('full', 'QuotaExceededError');
    };
    await noteEnd(second!, 'unknown').catch(() => {});
    await noteEnd(third!, 'ignored').catch(() => {});
    expect(await checkPendingWithdrawals()).toEqual([]);
  });

  it('takes an unknown fee for unknown, not for none', async () => {
    await pendingRows([row(7)], new Error('offline'));
    expect(await checkPendingWithdrawals()).toMatchObject([{ fee: undefined }]);
  });

  it.each([
    ['a blocked customer', { clientBlockingState: 'USER_BLOCKED' }, true],
    ['a customer without money account', { hasNotZmy: true }, true],
    ['anybody while the operator has switched it off', {}, false],
  ])('asks nothing for %s', async (_case, live, isOn) => {
    vi.mocked(configValue).mockReturnValue(isOn);
    const { calls, count } = await pendingRows([row(7)], tariffs, { pendingCashout: 5, ...live });
    expect(await checkPendingWithdrawals()).toEqual([]);
    expect(calls).toEqual([]);
    expect(count()).toBe(5);
  });
});
