import { useEffect } from 'preact/hooks';
import { trackScreen } from '../../backend/tracking';
import { ServiceList } from '../../catalogue/tiles/ServiceList';
import { container } from '../../core/Container';
import { translate } from '../../core/translations/translate';
import { BasicPage } from '../../widgets/frames/BasicPage';
import { SearchHeader } from '../../widgets/frames/SearchHeader';
import { EmptyNotice } from '../../widgets/sections/EmptyNotice';
import { ResultCount } from '../../widgets/sections/ResultCount';
import { useStore } from '../../widgets/useStore';
import { GlobalSearchStore } from './GlobalSearchStore';

/** Every service of the app, a few letters away. */
export function GlobalSearchPage() {
  const search = useStore(() => new GlobalSearchStore(container));
  useEffect(() => {
    trackScreen('globalSearch', 'GlobalSearchPage');
    search.start();
  }, [search]);
  const services = search.shown.value;
  return (
    <BasicPage
      header={
        <SearchHeader
          hint={translate('SEARCH')}
          value={search.text}
          onChange={(text) => search.change(text)}
        />
      }
    >
      <ResultCount count={search.keyword.value ? services.length : 0} />
      {services.length ? (
        <ServiceList services={services} />
      ) : (
        <EmptyNotice icon="search" text={translate('NOTHING_FOUND')} />
      )}
    </BasicPage>
  );
}
