import { ApiClient } from '../../backend/ApiClient';
import { configValue } from '../../backend/configValue';
import { fetchRemoteConfig } from '../../backend/fetchRemoteConfig';
import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { translate } from '../../core/translations/translate';
import { runAfterDelay } from '../../core/values/runAfterDelay';
import { isForOutside } from '../../platform/openOutside';
import { takeRelease } from '../../platform/release';
import { restartApp } from '../../platform/restartApp';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';
import { showUpdateLinks, type UpdateLinks } from './showUpdateLinks';

const PATIENCE_MS = 60_000;

/**
 * Brings the newest version: the app starts anew with it where its own host has one, else the customer sees where to
 * get it. Never fails: the customer reads what went wrong.
 */
export async function goToStore(downloadLink?: string): Promise<void> {
  try {
    const links = await whileWaiting(async () => {
      const tooLate = runAfterDelay(() => Promise.reject(new Error('The release did not come')), PATIENCE_MS);
      const isHere = await Promise.race([takeRelease(), tooLate]);
      return isHere ? undefined : findLinks(downloadLink);
    });
    if (links) showUpdateLinks(links);
    else restartApp();
  } catch (error) {
    debugLog('There is no update to be had', error);
    showErrorToast(translate('APK_INSTALLATION_FAILED'));
  }
}

async function findLinks(downloadLink?: string): Promise<UpdateLinks> {
  const canUpdateAppManually = configValue('CAN_UPDATE_APP_MANUALLY', 'boolean', false);
  const [store, file] = await Promise.all([
    storeLink(),
    canUpdateAppManually ? packageLink(downloadLink) : undefined,
  ]);
  if (!store && !file) throw new Error('There is no link to show');
  return { store, package: file };
}

async function storeLink(): Promise<string | undefined> {
  try {
    const answer = await container.get(ApiClient).getJson('/common/go-to-store');
    const link = (answer as { message?: unknown } | null)?.message;
    return typeof link === 'string' && isForOutside(link) ? link : undefined;
  } catch (error) {
    debugLog('The back end names no store', error);
    return undefined;
  }
}

/** On its way over a plain connection the package could be exchanged for another. */
async function packageLink(known?: string): Promise<string | undefined> {
  const link = known ?? (await fetchRemoteConfig('APP_BUNDLE_DOWNLOAD_LINK'))?.value;
  return link?.startsWith('https:') ? link : undefined;
}
