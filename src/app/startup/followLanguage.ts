import { computed, effect } from '@preact/signals';
import { debugLog } from '../../core/debugLog';
import type { SettingsStore } from '../../core/SettingsStore';
import type { TranslationLoader } from '../../core/translations/TranslationLoader';

/** Settles once the app can speak, and then speaks whichever language the settings ask for. */
export async function followLanguage(settings: SettingsStore, loader: TranslationLoader): Promise<void> {
  let wanted = settings.currentLanguage;
  await loader.loadLanguage(wanted);
  const chosen = computed(() => settings.appSettings.language);
  effect(() => {
    if (chosen.value === null) {
      // At the first start.
      void settings.saveSettings({ language: wanted });
    } else if (chosen.value !== wanted) {
      wanted = chosen.value;
      loader.loadLanguage(wanted).catch((error) => debugLog('The language stays as it was', error));
    }
  });
  effect(() => {
    document.documentElement.lang = loader.localeLanguageCode.value ?? '';
  });
}
