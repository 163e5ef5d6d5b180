import { ApiClient } from '../../../backend/ApiClient';
import { EventTracker } from '../../../backend/EventTracker';
import { parseServerResponse } from '../../../backend/parseServerResponse';
import { PushEnvironment, trackEvent } from '../../../backend/tracking';
import { container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { goHome } from '../../../core/navigation/navigation';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { spacedNumber } from '../../../core/values/spacedNumber';
import { askForBiometryUsage } from '../../../session/askForBiometryUsage';
import { forgetPin } from '../../../session/rememberedPin';
import { UserService } from '../../../session/UserService';
import { ZmyAccount } from '../../../wallet/accounts/account/ZmyAccount';
import { showAppDialog } from '../../../widgets/dialogs/showAppDialog';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';

/** Goes on with another of the customer's numbers, once the customer agrees. */
export async function switchActiveLine(number: string): Promise<void> {
  const question = translate('ACCOUNTPAGE.CONFIRM_SWITCH', { params: { msisdn: spacedNumber(number) } });
  const isSure = await showAppDialog(question, {
    okLabel: translate('YES'),
    cancelLabel: translate('NO'),
    showReceiptHint: false,
  });
  if (!isSure) return;
  const storeData = container.get(StoreData);
  const { msisdn: former, biometryEnabled } = storeData.data;
  try {
    if (!(await whileWaiting(() => switchToLine(number)))) return;
    if (biometryEnabled === true) await askForBiometryUsage();
    trackEvent('account_switch_line_success', {}, PushEnvironment.FIREBASE);
    await goHome();
  } catch (error) {
    debugLog('The line could not be switched', error);
    trackEvent('account_switch_line_error', { old: former, new: number }, PushEnvironment.FIREBASE);
    const reason = error instanceof Error ? parseServerResponse('ACCOUNTPAGE.ERROR', error.message) : '';
    await showErrorDialog(reason || translate('ACCOUNTPAGE.ERROR.SWTICH_DEFAULT_ERROR'));
  }
}

/** False when the back end did not switch. */
async function switchToLine(number: string): Promise<boolean> {
  const answer = await container.get(ApiClient).getJson(`/switch-to/${encodeURIComponent(number)}`);
  if (!(answer as { message?: unknown } | null)?.message) return false;
  const storeData = container.get(StoreData);
  const account = container.get(ZmyAccount);
  await forgetPin();
  // Balances, counters and choices were the former line's.
  storeData.liveState.clear();
  container.get(UserService).updateUser({ msisdn: number });
  await storeData.updateStoreData({ msisdn: number, loyaltyBalance: null, cachedLoyaltyBalance: null });
  await Promise.all([
    account.loadUserProfile(),
    account.checkClientZmyState(number),
    container.get(EventTracker).initBatch(),
  ]);
  return true;
}
