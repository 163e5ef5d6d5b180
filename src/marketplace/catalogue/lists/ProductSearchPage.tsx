import { useEffect } from 'preact/hooks';
import { container } from '../../../core/Container';
import { translate } from '../../../core/translations/translate';
import { BasicPage } from '../../../widgets/frames/BasicPage';
import { SearchHeader } from '../../../widgets/frames/SearchHeader';
import { useStore } from '../../../widgets/useStore';
import { ProductGrid } from '../cards/ProductGrid';
import { ProductSearchStore } from './ProductSearchStore';

/** Finds products while their name is typed. */
export function ProductSearchPage() {
  const search = useStore(() => new ProductSearchStore(container));
  useEffect(() => void search.start(), [search]);
  const emptyKey = search.text.value ? 'MARKETPLACE.NO_FOUND_BY_SEARCH' : 'MARKETPLACE.TYPE_A_NAME';
  return (
    <BasicPage
      header={
        <SearchHeader
          hint={translate('MARKETPLACE.LOOKING_FOR')}
          value={search.text}
          onChange={(text) => search.change(text)}
          isSearching={search.isSearching}
        />
      }
    >
      <ProductGrid products={search.shown.value} emptyText={translate(emptyKey)} />
    </BasicPage>
  );
}
