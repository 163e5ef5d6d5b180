import { useEffect } from 'preact/hooks';
import { trackScreen } from '../../backend/tracking';
import { serviceName } from '../../catalogue/items/UiItem';
import { ServiceCatalogue } from '../../catalogue/ServiceCatalogue';
import { ServiceIcon } from '../../catalogue/tiles/ServiceIcon';
import { container } from '../../core/Container';
import { translate } from '../../core/translations/translate';
import { AppScold } from '../../widgets/frames/AppScold';
import { SearchHeader } from '../../widgets/frames/SearchHeader';
import { IconMark } from '../../widgets/icons/IconMark';
import { CardList } from '../../widgets/sections/CardList';
import { EmptyNotice } from '../../widgets/sections/EmptyNotice';
import { ListRow } from '../../widgets/sections/ListRow';
import { useStore } from '../../widgets/useStore';
import { GlobalSearchStore } from './GlobalSearchStore';

/** Every service of the app, a few letters away. */
export function GlobalSearchPage() {
  const search = useStore(() => new GlobalSearchStore(container));
  useEffect(() => {
    trackScreen('globalSearch', 'GlobalSearchPage');
    search.start();
  }, [search]);
  const items = search.shown.value;
  return (
    <AppScold
      header={
        <SearchHeader
          hint={translate('SEARCH')}
          value={search.text}
          onChange={(text) => search.change(text)}
        />
      }
    >
      {items.length ? (
        <CardList>
          {items.map((item) => (
            <li key={item.id}>
              <ListRow
                mark={
                  <IconMark>
                    <ServiceIcon item={item} size={20} />
                  </IconMark>
                }
                title={serviceName(item)}
                onTap={() => container.get(ServiceCatalogue).onUiItemClick(item)}
              />
            </li>
          ))}
        </CardList>
      ) : (
        <EmptyNotice icon="search" text={translate('NOTHING_FOUND')} />
      )}
    </AppScold>
  );
}
