import { fetchRemoteConfig } from '../../../backend/fetchRemoteConfig';
import { translate } from '../../../core/translations/translate';
import { HtmlPage } from '../../../widgets/dialogs/HtmlPage';

/** What holds for boxes at home and their bundles. */
export function NettoraTermsPage() {
  return <HtmlPage title={translate('NETTORA.CGU')} load={loadTerms} />;
}

async function loadTerms(): Promise<string | null> {
  const terms = await fetchRemoteConfig('NETTORA_CGU');
  if (!terms) throw new Error('No answer');
  return terms.value;
}
