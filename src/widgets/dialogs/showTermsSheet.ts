import { fetchRemoteConfig } from '../../backend/fetchRemoteConfig';
import { container } from '../../core/Container';
import { Live } from '../../core/Live';
import { SettingsStore } from '../../core/SettingsStore';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { textOf } from '../../core/values/fieldReaders';
import { showHtmlInfoSheet } from './HtmlInfoSheet';

/** Shows the terms of a service, which lie in the operator's configuration. Other pages find them as `liveKey` then. */
export function showTermsSheet(title: string, configKey: string, liveKey = configKey): Promise<void> {
  return showHtmlInfoSheet({ title: translate(title), loader: () => loadTerms(configKey, liveKey) });
}

/** In which language those lie there that were fetched in this run. */
const languages = new Map<string, string>();

/** Fetched once a run and language. */
async function loadTerms(configKey: string, liveKey: string): Promise<string | undefined> {
  const storeData = container.get(StoreData);
  const { currentLanguage } = container.get(SettingsStore);
  const known = new Live(liveKey, textOf);
  const held = known.in(storeData);
  if (held && (languages.get(liveKey) ?? currentLanguage) === currentLanguage) return held;
  const terms = (await fetchRemoteConfig(configKey))?.value;
  if (!terms) return held;
  known.set(storeData, terms);
  languages.set(liveKey, currentLanguage);
  return terms;
}
