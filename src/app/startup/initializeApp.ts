import { effect } from '@preact/signals';
import { configValue } from '../../backend/configValue';
import { EventTracker } from '../../backend/EventTracker';
import { RemoteConfigService } from '../../backend/RemoteConfigService';
import type { Container } from '../../core/Container';
import { isSignedIn } from '../../core/customer';
import { debugLog } from '../../core/debugLog';
import { SettingsStore } from '../../core/SettingsStore';
import { StoreData } from '../../core/StoreData';
import { TranslationLoader } from '../../core/translations/TranslationLoader';
import { inTime } from '../../core/values/inTime';
import { AppInfoService } from '../../platform/AppInfoService';
import { pushProfileOf } from '../../session/pushProfileOf';
import { UserService } from '../../session/UserService';
import { followTheme, themeRegistry } from '../../widgets/theme/followTheme';
import { homePage } from '../routes/homeModule';
import { loadAhead } from '../routes/leadingTo';
import { followLanguage } from './followLanguage';

/**
 * Brings up what the first page is drawn from. Only the app's own texts are indispensable; all the rest starts
 * together, and whatever a weak network delays is applied when it arrives.
 */
export async function initializeApp(container: Container): Promise<void> {
  const storeData = container.get(StoreData);
  await storeData.loadStoreData();
  const isCustomer = isSignedIn.in(storeData);
  if (isCustomer) loadAhead(homePage.load);
  const settings = container.get(SettingsStore);
  followTheme(settings);

  const configs = container.get(RemoteConfigService).loadRemoteConfigs();
  void configs.then(followCustomThemes).then(() => resumeCustomer(container));
  await Promise.all([
    followLanguage(settings, container.get(TranslationLoader)),
    // Under another number than the stored one each right PIN would be refused.
    container.get(AppInfoService).loadAppInfo(),
    isCustomer && inTime(configs.catch(logFailure)),
  ]);
}

function followCustomThemes(): void {
  effect(() => {
    const themes = configValue('APP_THEMES', 'text');
    if (themes) themeRegistry.loadCustomThemes(themes);
  });
}

async function resumeCustomer(container: Container): Promise<void> {
  const profile = pushProfileOf(container.get(UserService).currentUser);
  await container.get(EventTracker).resumeCustomer(profile);
}

function logFailure(error: unknown): void {
  debugLog('Some of the start-up work failed', error);
}
