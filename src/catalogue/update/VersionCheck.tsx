import { ApiClient } from '../../backend/ApiClient';
import { compareVersions } from '../../backend/compareVersions';
import { readConfigEntries } from '../../backend/fetchRemoteConfig';
import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { Navigator } from '../../core/navigation/Navigator';
import type { Layer } from '../../core/navigation/PageStack';
import { isRestingPlace } from '../../core/navigation/restingPlaces';
import { isPaymentUnderWay } from '../../core/paymentUnderWay';
import { translate } from '../../core/translations/translate';
import { whenTrue } from '../../core/whenTrue';
import { AppInfoService } from '../../platform/AppInfoService';
import { AppImage } from '../../widgets/images/AppImage';
import { showMessageSheet } from '../../widgets/sheets/showMessageSheet';
import { matchesVersion } from '../states/matchesVersion';
import { goToStore } from './goToStore';
import { versionText } from './versionText';

interface Advice {
  isForced: boolean;
  downloadLink?: string;
}

/** Asks the customer to update an app that the operator no longer supports, or of which there is a newer one. */
export class VersionCheck {
  #wasDeclined = false;
  #prompt: Layer<unknown> | undefined;

  /** Never fails, and does not wait for the customer's answer. */
  async checkVersion(): Promise<void> {
    try {
      const app = await container.get(AppInfoService).loadAppInfo();
      const settings = readConfigEntries(
        await container.get(ApiClient).getJson('/common/configs/check-version', { forEverybody: true }),
      );
      const advice = adviceFor(versionText(app), (key) => settings.get(key)?.value ?? '');
      if (advice) void whenTrue(() => mayAsk(advice)).then(() => this.#showUpdatePrompt(advice));
    } catch (error) {
      debugLog('The version could not be checked', error);
    }
  }

  /** The back end has refused a call from this version. Whoever has declined the update is not asked again. */
  async answerRefusal(): Promise<void> {
    if (!this.#wasDeclined) await this.checkVersion();
  }

  #showUpdatePrompt({ isForced, downloadLink }: Advice): void {
    if (this.#prompt?.isOpen) return;
    void showMessageSheet(translate('APP_NEW_VERSION_AVAILABLE_MESSAGE'), {
      title: translate('APP_NEW_VERSION_AVAILABLE_TITLE'),
      image: <AppImage source="assets/v1/svg/corvane-update.svg" width={100} height={100} />,
      okLabel: translate('UPDATE'),
      cancelLabel: translate('CANCEL'),
      buttons: isForced ? 'continue' : 'both',
      isForced,
      onOk: () => {
        if (!isForced) this.#prompt?.close();
        return goToStore(downloadLink);
      },
      // No other end is a no: a page that opens meanwhile closes the sheet, too.
      onCancel: () => {
        this.#wasDeclined = true;
        this.#prompt?.close();
      },
    });
    this.#prompt = container.get(Navigator).entries.peek().at(-1)?.handle;
  }
}

/** One for the whole run of the app. */
export const versionCheck = new VersionCheck();

/**
 * Elsewhere its button would come to lie exactly where the customer was about to go on, and a tap there could start the
 * app anew. What can't wait for home waits at least until nothing lies over the page.
 */
function mayAsk({ isForced }: Advice): boolean {
  const top = container.get(Navigator).entries.value.at(-1);
  return !isPaymentUnderWay.value && top?.kind === 'page' && (isForced || isRestingPlace(top.address));
}

/** What the operator's settings say about the running version; nothing when it may stay. */
export function adviceFor(running: string, setting: (key: string) => string): Advice | undefined {
  const banned = setting('BANNED_VERSION')
    .split(';')
    .map((pattern) => pattern.trim())
    // A bare version could mean any of its builds: too little to lock people out.
    .filter((pattern) => pattern.split('-').length === 2);
  if (banned.some((pattern) => matchesVersion(running, pattern))) return { isForced: true };

  const newest = setting('APP_VERSION_ANDROID');
  const isOffered = ['', 'enabled', 'true'].includes(setting('SHOW_UPDATE_MODAL').toLowerCase());
  if (!newest || !isOffered || compareVersions(newest, running) <= 0) return undefined;
  return { isForced: false, downloadLink: setting('APP_BUNDLE_DOWNLOAD_LINK') || undefined };
}
