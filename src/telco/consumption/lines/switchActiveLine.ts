import { ApiClient } from '../../../backend/ApiClient';
import { reasonOf } from '../../../backend/reasonOf';
import { PushEnvironment, trackEvent } from '../../../backend/tracking';
import { container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { fieldsOf } from '../../../core/values/fieldReaders';
import { hasLength } from '../../../core/values/hasLength';
import { spacedNumber } from '../../../core/values/spacedNumber';
import { askForBiometryUsage } from '../../../session/askForBiometryUsage';
import { attempt } from '../../../session/attempt';
import { changeLine, startLine } from '../../../session/startLine';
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
  const { msisdn: former, biometryEnabled } = container.get(StoreData).data;
  try {
    if (!(await whileWaiting(() => switchToLine(number)))) return;
    if (biometryEnabled === true) await attempt(askForBiometryUsage);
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
  const answer = await api.getJson(`/switch-to/${encodeURIComponent(number)}`, { onlyOnce: true });
  if (!hasLength(fieldsOf(answer).message)) return false;
  await changeLine(number);
  return true;
}
