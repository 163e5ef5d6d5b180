import { useEffect } from 'preact/hooks';
import { Loaded } from '../../../backend/Loaded';
import { trackScreen } from '../../../backend/tracking';
import { container } from '../../../core/Container';
import { translate } from '../../../core/translations/translate';
import { HtmlText } from '../../../widgets/dialogs/HtmlText';
import { AppScold } from '../../../widgets/frames/AppScold';
import { PageHeader } from '../../../widgets/frames/PageHeader';
import { LoadedList } from '../../../widgets/sections/LoadedList';
import { SkeletonParagraph } from '../../../widgets/skeletons/SkeletonParagraph';
import { useStore } from '../../../widgets/useStore';
import { MarketplaceService } from '../products/MarketplaceService';

/** The terms of sale ("CGUV") or the legal notice ("ILM"), as the operator has written them. */
export function ConfigTextPage({ name }: { name: 'CGUV' | 'ILM' }) {
  const texts = useStore(() => new Loaded(() => readText(name)));
  useEffect(() => {
    trackScreen(`marketPlace${name}`, `MarketPlace${name}Page`);
    void texts.load();
  }, [texts]);
  return (
    <AppScold header={<PageHeader title={translate(`MARKETPLACE.VIEW_${name}`)} />}>
      <LoadedList
        list={texts}
        emptyText={translate('MARKETPLACE.NO_TEXT')}
        emptyIcon="file"
        skeleton={<SkeletonParagraph lines={12} />}
      >
        {([text = '']) => <HtmlText html={text} />}
      </LoadedList>
    </AppScold>
  );
}

async function readText(name: string): Promise<string[]> {
  const text = await container.get(MarketplaceService).getMarketplaceConfigValue(name);
  return text ? [text] : [];
}
