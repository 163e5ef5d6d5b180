import { ApiClient } from '../../backend/ApiClient';
import { ApiError, isRefusal } from '../../backend/ApiError';
import { acceptedAnswer, hasUnclearWords } from '../../backend/acceptedAnswer';
import { reasonOf } from '../../backend/reasonOf';
import { PushEnvironment, trackEvent } from '../../backend/tracking';
import { unlessRefused } from '../../backend/unlessRefused';
import { UsageCounts } from '../../catalogue/UsageCounts';
import { attempt } from '../../core/attempt';
import { container } from '../../core/Container';
import { isBiometryOn } from '../../core/customer';
import { debugLog } from '../../core/debugLog';
import { whenPaymentIsTold } from '../../core/paymentUnderWay';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { inTime } from '../../core/values/inTime';
import { pause } from '../../core/values/pause';
import { spacedNumber } from '../../core/values/spacedNumber';
import { AppInfoService } from '../../platform/AppInfoService';
import { askForBiometryUsage } from '../../session/biometry/askForBiometryUsage';
import { heedAccountState } from '../../session/login/heedAccountState';
import { ZmyAccount } from '../../session/moneyAccount/ZmyAccount';
import { changeLine, startLine } from '../../session/startLine';
import { askToConfirm } from '../../widgets/dialogs/askToConfirm';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';
import { nextLine } from './nextLine';

const TRY_AFTER_MS = [0, 2000, 5000];
const PATIENCE_MS = 10_000;

/** Goes on with another of the customer's numbers, once the customer agrees. */
export async function switchActiveLine(number: string): Promise<void> {
  const question = translate('ACCOUNTPAGE.CONFIRM_SWITCH', { params: { msisdn: spacedNumber(number) } });
  const isSure = await askToConfirm(question, {
    okLabel: translate('YES'),
    cancelLabel: translate('NO'),
  });
  if (!isSure) return;
  const former = container.get(StoreData).ownNumber;
  try {
    await goOn(() => switchToLine(number));
  } catch (error) {
    debugLog('The line could not be switched', error);
    trackEvent('account_switch_line_error', { old: former, new: number }, PushEnvironment.FIREBASE);
    await showErrorDialog(reasonOf(error, 'ACCOUNTPAGE.ERROR', 'ACCOUNTPAGE.ERROR.SWTICH_DEFAULT_ERROR'));
  }
}

/** For an app that was closed before the answer came: on a line that is over it could do nothing any more. */
export async function finishSwitch(): Promise<void> {
  if (!(await isFormerLineOver())) return;
  await whenPaymentIsTold();
  const number = nextLine.in(container.get(StoreData));
  if (number) await goOn(() => changeLine(number));
}

async function goOn(change: () => ReturnType<typeof changeLine>): Promise<void> {
  const isBiometryWanted = isBiometryOn.in(container.get(StoreData));
  const line = await whileWaiting(change);
  if (isBiometryWanted) await attempt(askForBiometryUsage);
  trackEvent('account_switch_line_success', {}, PushEnvironment.FIREBASE);
  await startLine();
  void attempt(() => heedAccountState(line.accountState));
}

async function switchToLine(number: string): ReturnType<typeof changeLine> {
  const api = container.get(ApiClient);
  // Afterwards the back end takes nothing more for the former line.
  const told = inTime(container.get(UsageCounts).sendNow());
  // Nobody gets in with such an account: the customer would be signed out there.
  if (await isAccountClosed(number))
    throw new ApiError(translate('ACCOUNTPAGE.ERROR.LINE_CLOSED'), 0, undefined, false);
  await Promise.all([told, container.get(StoreData).keepForCustomer(nextLine.as(number))]);
  try {
    acceptedAnswer(await api.getJson(`/switch-to/${encodeURIComponent(number)}`, { onlyOnce: true }), {});
  } catch (error) {
    // A sentence is a yes where the back end then takes the new line.
    const isChanged = hasUnclearWords(error) && (await isInUseNow(number)) === true;
    // Only the answer may have been lost: nothing would answer to the former line any longer.
    if (!isChanged && !(await isFormerLineOver(isInUseNow))) throw error;
  }
  return changeLine(number);
}

/** Whoever doesn't learn it now hears of it on the new line. */
async function isAccountClosed(number: string): Promise<boolean> {
  try {
    const client = await inTime(container.get(ZmyAccount).checkZmyClient(number));
    return client?.isBlocked === true;
  } catch (error) {
    debugLog('Nobody knows the state of the other line’s account', error);
    return false;
  }
}

async function isFormerLineOver(ask = isInUse): Promise<boolean> {
  const storeData = container.get(StoreData);
  const { ownNumber } = storeData;
  const isStillUsed = await ask(ownNumber);
  if (isStillUsed) await storeData.keepForCustomer(nextLine.as(null));
  // Where the whole session is over, the app has gone to the welcome page.
  return isStillUsed === false && storeData.ownNumber === ownNumber;
}

/** For whoever waits for it. A late answer counts no more, since they may be trying again; home asks, too. */
const isInUseNow = (msisdn: string) => inTime(isInUse(msisdn), PATIENCE_MS);

/** The back end refuses calls for any other line. Nothing when it can't be reached. */
async function isInUse(msisdn: string): Promise<boolean | undefined> {
  const { uuid: deviceId } = await container.get(AppInfoService).loadAppInfo();
  for (const wait of TRY_AFTER_MS) {
    await pause(wait);
    try {
      unlessRefused(await container.get(ApiClient).postJson('/ping', { msisdn, deviceId }));
      return true;
    } catch (error) {
      if (isRefusal(error)) return false;
    }
  }
  return undefined;
}
