import { fetchRemoteConfig } from '../../backend/fetchRemoteConfig';
import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { showHtmlInfoSheet } from './HtmlInfoSheet';

/** Shows the terms of a service, which lie in the operator's configuration. Other pages find them as `liveKey` then. */
export function showTermsSheet(title: string, configKey: string, liveKey = configKey): Promise<void> {
  return showHtmlInfoSheet({ title: translate(title), loader: () => loadTerms(configKey, liveKey) });
}

/** Fetched once a run. */
async function loadTerms(configKey: string, liveKey: string): Promise<string | undefined> {
  const { liveState } = container.get(StoreData);
  const known = liveState.getLiveValue<string>(liveKey);
  if (known) return known;
  const terms = (await fetchRemoteConfig(configKey))?.value || undefined;
  if (terms) liveState.setLiveValue(liveKey, terms);
  return terms;
}
