import { needRemoteConfig } from '../../../backend/needRemoteConfig';
import { translate } from '../../../core/translations/translate';
import { HtmlPage } from '../../../widgets/dialogs/HtmlPage';

/** What holds for boxes at home and their bundles. */
export function NettoraTermsPage() {
  return <HtmlPage title={translate('NETTORA.CGU')} load={loadTerms} />;
}

async function loadTerms(): Promise<string | null> {
  return (await needRemoteConfig('NETTORA_CGU')).value;
}
