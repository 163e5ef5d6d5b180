import { useEffect } from 'preact/hooks';
import { trackScreen } from '../../../backend/tracking';
import { container } from '../../../core/Container';
import { translate } from '../../../core/translations/translate';
import { HtmlPage } from '../../../widgets/dialogs/HtmlPage';
import { MarketplaceService } from '../products/MarketplaceService';

/** The terms of sale ("CGUV") or the legal notice ("ILM"), as the operator has written them. */
export function ConfigTextPage({ name }: { name: 'CGUV' | 'ILM' }) {
  useEffect(() => trackScreen(`marketPlace${name}`, `MarketPlace${name}Page`), []);
  return (
    <HtmlPage
      title={translate(`MARKETPLACE.VIEW_${name}`)}
      load={() => container.get(MarketplaceService).getMarketplaceConfigValue(name)}
    />
  );
}
