import { container } from '../../src/core/Container';
import { SettingsStore } from '../../src/core/SettingsStore';

/** The gallery's own texts: they never ship, so they need no keys. */
export function sample(fr: string, en: string): string {
  return container.get(SettingsStore).currentLanguage === 'en' ? en : fr;
}
