import { container } from '../../core/Container';
import { SettingsStore } from '../../core/SettingsStore';

/** The name of a country in the customer's language, by its two letters; nothing for any other code. */
export function countryName(code: string): string | undefined {
  if (!/^[a-z]{2}$/i.test(code)) return undefined;
  const { currentLanguage } = container.get(SettingsStore);
  return new Intl.DisplayNames(currentLanguage, { type: 'region', fallback: 'none' }).of(code.toUpperCase());
}
