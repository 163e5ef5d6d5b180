// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest';
import { KeepAlive } from '../../backend/KeepAlive';
import { RemoteConfigService } from '../../backend/RemoteConfigService';
import { ServiceStates } from '../../catalogue/states/ServiceStates';
import { Container } from '../../core/Container';
import { showRoute } from '../../core/navigation/navigation';
import { SettingsStore } from '../../core/SettingsStore';
import { StoreData } from '../../core/StoreData';
import { WalletService } from '../../money/balances/WalletService';
import { TariffService } from '../../money/tariffs/TariffService';
import { TelcoAccount } from '../../money/telco/TelcoAccount';
import type { DeviceVault } from '../../platform/DeviceVault';
import { MemoryJsonStore } from '../../platform/JsonStore';
import { showAppBottomSheet } from '../../widgets/sheets/showAppBottomSheet';
import { showToast } from '../../widgets/toasts/showToast';
import { backendEvents } from './backendEvents';
import { followPhone } from './followPhone';
import { showBlockedUserDialog } from './showBlockedUserDialog';

vi.mock('../../widgets/sheets/showAppBottomSheet', () => ({ showAppBottomSheet: vi.fn() }));
vi.mock('../../core/navigation/navigation', () => ({ showRoute: vi.fn() }));
vi.mock('../../widgets/toasts/showToast', () => ({ showToast: vi.fn() }));
const { session } = vi.hoisted(() => ({
  session: { disconnectUser: vi.fn(), logout: vi.fn(), isSigningOut: vi.fn(() => false) },
}));
vi.mock('../../session/logout', () => session);

it('offers to unblock the account once at a time, and again after the sheet was dismissed', async () => {
  const sheet = vi.mocked(showAppBottomSheet).mockResolvedValue(false);
  await Promise.all([showBlockedUserDialog(), showBlockedUserDialog()]);
  expect(sheet).toHaveBeenCalledOnce();
  expect(showRoute).not.toHaveBeenCalled();

  sheet.mockResolvedValue(true);
  await showBlockedUserDialog();
  expect(showRoute).toHaveBeenCalledWith('/account/zmy/unlock-account', expect.anything());
});

it.each([
  ['sessionRefused', session.disconnectUser],
  ['pingRefused', session.logout],
] as const)('%s ends the session and says why, unless its customer signs out already', async (event, end) => {
  await backendEvents[event]();
  expect(end).toHaveBeenCalledOnce();
  expect(showToast).toHaveBeenCalledExactlyOnceWith('TOKEN_EXPIRED', expect.anything());
  session.isSigningOut.mockReturnValueOnce(true);
  await backendEvents[event]();
  expect(showToast).toHaveBeenCalledOnce();
  vi.mocked(showToast).mockClear();
});

it('pings and refreshes while the customer looks, and in another language, and rests otherwise', async () => {
  const keepAlive = { pingSession: vi.fn(), followConnection: vi.fn() };
  const wallets = { startWalletPolling: vi.fn(), stopWalletPolling: vi.fn() };
  const holdings = { value: {}, load: vi.fn() };
  const telco = { isBalanceWanted: true, refreshMainBalance: vi.fn(), holdings };
  const load = vi.fn();
  const followLanguage = vi.fn();
  const storeData = new StoreData(new MemoryJsonStore(), { isAvailable: false } as DeviceVault);
  await storeData.keepForCustomer({ logged: true });
  const settings = new SettingsStore(storeData, 'fr');
  const visibility = vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
  followPhone(
    new Container()
      .bind(KeepAlive, () => keepAlive as unknown as KeepAlive)
      .bind(RemoteConfigService, () => ({ followLanguage }) as unknown as RemoteConfigService)
      .bind(ServiceStates, () => ({ loadServicesState: load }) as unknown as ServiceStates)
      .bind(TelcoAccount, () => telco as unknown as TelcoAccount)
      .bind(TariffService, () => ({ loadTariffs: load }) as unknown as TariffService)
      .bind(WalletService, () => wallets as unknown as WalletService)
      .bind(SettingsStore, () => settings)
      .bind(StoreData, () => storeData),
  );
  const become = (state: DocumentVisibilityState) => {
    visibility.mockReturnValue(state);
    document.dispatchEvent(new Event('visibilitychange'));
  };

  expect(storeData.liveState.getLiveValue('appActive')).toBe(false);
  await vi.waitFor(() => expect(wallets.stopWalletPolling).toHaveBeenCalledOnce());
  expect([keepAlive.pingSession, load].some((it) => it.mock.calls.length)).toBe(false);
  become('visible');
  expect(storeData.liveState.getLiveValue('appActive')).toBe(true);
  await vi.waitFor(() => expect(wallets.startWalletPolling).toHaveBeenCalledOnce());
  expect(load).toHaveBeenCalledTimes(2);
  expect(telco.refreshMainBalance).toHaveBeenCalledOnce();
  expect(keepAlive.pingSession).toHaveBeenCalledOnce();
  await settings.saveSettings({ darkMode: 'DARK' });
  await settings.saveSettings({ language: 'en' });
  await vi.waitFor(() => expect(load).toHaveBeenCalledTimes(4));
  expect(followLanguage.mock.calls).toEqual([['fr'], ['en']]);
  // Whoever hides the airtime may still look at the rest of what the line holds.
  telco.isBalanceWanted = false;
  become('visible');
  await vi.waitFor(() => expect(holdings.load).toHaveBeenCalledOnce());
});
