import { fetchRemoteConfig } from '../../backend/fetchRemoteConfig';
import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { showHtmlInfoSheet } from '../../widgets/dialogs/HtmlInfoSheet';

const LIVE_KEY = 'p2pRervsalCGU';

export function showReversalTermsSheet(): Promise<void> {
  return showHtmlInfoSheet({ title: translate('P2P_REVERSAL.CGU'), loader: loadReversalTerms });
}

/** Fetched once a run. */
async function loadReversalTerms(): Promise<string | undefined> {
  const { liveState } = container.get(StoreData);
  const known = liveState.getLiveValue<string>(LIVE_KEY);
  if (known) return known;
  const terms = (await fetchRemoteConfig('P2P_REVERSAL_CGU'))?.value || undefined;
  if (terms) liveState.setLiveValue(LIVE_KEY, terms);
  return terms;
}
