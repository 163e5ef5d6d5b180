import { ApiClient } from '../../../backend/ApiClient';
import { isRefusal } from '../../../backend/ApiError';
import { reasonOf } from '../../../backend/reasonOf';
import { PushEnvironment, trackEvent } from '../../../backend/tracking';
import { container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { fieldsOf } from '../../../core/values/fieldReaders';
import { hasLength } from '../../../core/values/hasLength';
import { pause } from '../../../core/values/pause';
import { spacedNumber } from '../../../core/values/spacedNumber';
import { AppInfoService } from '../../../platform/AppInfoService';
import { askForBiometryUsage } from '../../../session/askForBiometryUsage';
import { attempt } from '../../../session/attempt';
import { changeLine, startLine } from '../../../session/startLine';
import { askToConfirm } from '../../../widgets/dialogs/askToConfirm';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';

const TRY_AFTER_MS = [0, 2000, 5000];

/** Goes on with another of the customer's numbers, once the customer agrees. */
export async function switchActiveLine(number: string): Promise<void> {
  const question = translate('ACCOUNTPAGE.CONFIRM_SWITCH', { params: { msisdn: spacedNumber(number) } });
  const isSure = await askToConfirm(question, {
    okLabel: translate('YES'),
    cancelLabel: translate('NO'),
  });
  if (!isSure) return;
  const storeData = container.get(StoreData);
  const former = storeData.ownNumber;
  const isBiometryWanted = storeData.biometryEnabled.peek();
  try {
    if (!(await whileWaiting(() => switchToLine(number)))) return;
    if (isBiometryWanted) await attempt(askForBiometryUsage);
    trackEvent('account_switch_line_success', {}, PushEnvironment.FIREBASE);
    await startLine();
  } catch (error) {
    debugLog('The line could not be switched', error);
    trackEvent('account_switch_line_error', { old: former, new: number }, PushEnvironment.FIREBASE);
    await showErrorDialog(reasonOf(error, 'ACCOUNTPAGE.ERROR', 'ACCOUNTPAGE.ERROR.SWTICH_DEFAULT_ERROR'));
  }
}

/** False when the back end did not switch. */
async function switchToLine(number: string): Promise<boolean> {
  const api = container.get(ApiClient);
  try {
    const answer = await api.getJson(`/switch-to/${encodeURIComponent(number)}`, { onlyOnce: true });
    if (!hasLength(fieldsOf(answer).message)) return false;
  } catch (error) {
    // Only the answer may have been lost: nothing would answer to the former line any longer.
    if (!(await isFormerLineOver())) throw error;
  }
  await changeLine(number);
  return true;
}

/** The back end refuses calls for a line that is no longer in use. */
async function isFormerLineOver(): Promise<boolean> {
  const storeData = container.get(StoreData);
  const { ownNumber: msisdn } = storeData;
  const { uuid: deviceId } = await container.get(AppInfoService).loadAppInfo();
  for (const wait of TRY_AFTER_MS) {
    await pause(wait);
    try {
      await container.get(ApiClient).postJson('/ping', { msisdn, deviceId });
      return false;
    } catch (error) {
      // Where the whole session is over, the app has gone to the welcome page.
      if (isRefusal(error)) return storeData.ownNumber === msisdn;
    }
  }
  return false;
}
