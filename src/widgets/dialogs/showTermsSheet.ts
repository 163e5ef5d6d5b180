import { fetchRemoteConfig } from '../../backend/fetchRemoteConfig';
import { container } from '../../core/Container';
import { Live } from '../../core/Live';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { textOf } from '../../core/values/fieldReaders';
import { showHtmlInfoSheet } from './HtmlInfoSheet';

/** Shows the terms of a service, which lie in the operator's configuration. Other pages find them as `liveKey` then. */
export function showTermsSheet(title: string, configKey: string, liveKey = configKey): Promise<void> {
  return showHtmlInfoSheet({ title: translate(title), loader: () => loadTerms(configKey, liveKey) });
}

/** Fetched once a run. */
async function loadTerms(configKey: string, liveKey: string): Promise<string | undefined> {
  const storeData = container.get(StoreData);
  const known = new Live(liveKey, textOf);
  if (known.in(storeData)) return known.in(storeData);
  const terms = (await fetchRemoteConfig(configKey))?.value || undefined;
  if (terms) known.set(storeData, terms);
  return terms;
}
