import { ApiClient } from '../../backend/ApiClient';
import { configValue } from '../../backend/configValue';
import { fetchRemoteConfig } from '../../backend/fetchRemoteConfig';
import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { translate } from '../../core/translations/translate';
import { openOutside } from '../../platform/openOutside';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';
import { chooseUpdateSource } from './chooseUpdateSource';

/** Leads to the newest version of the app. Never fails: the customer reads what went wrong. */
export async function goToStore(downloadLink?: string): Promise<void> {
  try {
    const canUpdateAppManually = configValue('CAN_UPDATE_APP_MANUALLY', 'boolean', false);
    const source = canUpdateAppManually ? await chooseUpdateSource() : 'store';
    if (source === 'store') await openStoreFromServer();
    if (source === 'package') await downloadPackage(downloadLink);
  } catch (error) {
    debugLog('The update could not be opened', error);
    showErrorToast(translate('APK_INSTALLATION_FAILED'));
  }
}

async function openStoreFromServer(): Promise<void> {
  const answer = await whileWaiting(() => container.get(ApiClient).getJson('/common/go-to-store'));
  const link = (answer as { message?: unknown } | null)?.message;
  if (typeof link !== 'string' || !openOutside(link)) throw new Error('The back end names no store');
}

async function downloadPackage(known?: string): Promise<void> {
  const link = known ?? (await fetchRemoteConfig('APP_BUNDLE_DOWNLOAD_LINK'))?.value ?? '';
  // On its way over a plain connection the package could be exchanged for another.
  if (link.startsWith('https:')) openOutside(link);
  else showErrorToast(translate('APP_BUNDLE_DOWNLOAD_LINK_NOT_FOUND'));
}
