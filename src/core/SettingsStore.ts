import { Kept } from './Kept';
import type { StoreData } from './StoreData';
import { fieldsOf, textOf } from './values/fieldReaders';

export type DarkMode = 'SYSTEM' | 'DARK' | 'LIGHT';

/** As they are until the customer turns them. */
const SWITCHES = {
  yondocbEnabled: false,
  /** The PIN pad confirms by itself once the last digit is typed. */
  pinAutoValidation: false,
  leftPageAfterOperation: false,
  /** The phone's back gesture may close dialogs. */
  allowAndroidBackBtn: true,
};

export type AppSettings = typeof SWITCHES & {
  darkMode: DarkMode;
  theme: string;
  /** Nothing until the customer or the first start has chosen one. */
  language: string | null;
};

/** Language, colours and habits are the phone's, whoever signs in or out. */
export const chosenSettings = new Kept('settings', readAppSettings, { life: 'phone', isOpen: true });
/** Nothing until a merchant is welcomed; null once another colour has been picked. */
export const merchantTheme = new Kept('merchantTheme', (stored) => (stored === null ? null : textOf(stored)));

/** The customer's own preferences. Whoever reads them while drawing is drawn again when they change. */
export class SettingsStore {
  constructor(
    private readonly storeData: StoreData,
    readonly defaultLanguage: string,
  ) {}

  get appSettings(): AppSettings {
    const { theme, ...others } = this.#chosen;
    return { ...others, theme: merchantTheme.in(this.storeData) ?? theme };
  }

  get currentLanguage(): string {
    return this.appSettings.language ?? this.defaultLanguage;
  }

  saveSettings(changes: Partial<AppSettings>): Promise<void> {
    const settings = { ...this.#chosen, ...changes };
    return this.storeData.keepForCustomer({
      ...chosenSettings.as(settings),
      ...(changes.theme && merchantTheme.as(null)),
    });
  }

  /** Colours that the customer hasn't picked: they go when the customer picks others, or signs out. */
  showMerchantTheme(theme: string): Promise<void> {
    return this.storeData.keepForCustomer(merchantTheme.as(theme));
  }

  get #chosen(): AppSettings {
    return chosenSettings.in(this.storeData);
  }
}

/** Takes each field that has the right kind and leaves the others at their defaults. */
function readAppSettings(stored: unknown): AppSettings {
  const given = fieldsOf(stored);
  const turned = Object.entries(given).filter(([, value]) => typeof value === 'boolean');
  return {
    ...SWITCHES,
    ...Object.fromEntries(turned),
    darkMode: given.darkMode === 'DARK' || given.darkMode === 'LIGHT' ? given.darkMode : 'SYSTEM',
    theme: textOf(given.theme) ?? 'CORVANE',
    language: textOf(given.language) ?? null,
  };
}
