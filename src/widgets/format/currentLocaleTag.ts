import { container } from '../../core/Container';
import { SettingsStore } from '../../core/SettingsStore';

const COUNTRY = 'BW';

/** The language that texts are shown in, with the country: "fr_BW". */
export function currentLocaleTag(): string {
  return `${container.get(SettingsStore).currentLanguage}_${COUNTRY}`;
}
