import { computed, effect } from '@preact/signals';
import { networkReturns, noteLoss } from '../../backend/networkReturns';
import { debugLog } from '../../core/debugLog';
import type { SettingsStore } from '../../core/SettingsStore';
import type { TranslationLoader } from '../../core/translations/TranslationLoader';

/** Settles once the app can speak, and then speaks whichever language the settings ask for. */
export async function followLanguage(settings: SettingsStore, loader: TranslationLoader): Promise<void> {
  let wanted = settings.currentLanguage;
  await loader.loadLanguage(wanted);
  if (!loader.has(wanted)) noteLoss(wanted);
  const chosen = computed(() => settings.appSettings.language);
  const load = async () => {
    try {
      await loader.loadLanguage(wanted);
      if (!loader.has(wanted)) noteLoss(wanted);
    } catch (error) {
      debugLog('The language stays as it was', error);
    }
  };
  effect(() => {
    if (chosen.value === null) {
      // At the first start.
      void settings.saveSettings({ language: wanted });
    } else if (chosen.value !== wanted) {
      wanted = chosen.value;
      void load();
    }
  });
  effect(() => {
    // Whoever has chosen it without a network reads another one until then.
    if (networkReturns.value && !loader.has(wanted)) void load();
  });
  effect(() => {
    document.documentElement.lang = loader.localeLanguageCode.value ?? '';
  });
}
