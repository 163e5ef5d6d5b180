import { useEffect } from 'preact/hooks';
import { Loaded } from '../../../backend/Loaded';
import { container } from '../../../core/Container';
import { leavePage } from '../../../core/navigation/navigation';
import { readRouteId } from '../../../core/navigation/readRouteId';
import type { PageProps } from '../../../core/navigation/route';
import { translate } from '../../../core/translations/translate';
import { useEntry } from '../../../widgets/stack/EntryContext';
import { useStore } from '../../../widgets/useStore';
import type { Category } from '../products/Category';
import { MarketplaceService } from '../products/MarketplaceService';
import { ProductListPage } from './ProductListPage';

/** One shelf of the shop. Whoever opens it from there hands it over; a link knows only its number. */
export function SubCategoryProductsPage({ params, data }: PageProps) {
  const { handle } = useEntry();
  const id = readRouteId(params.id);
  const products = useStore(
    () => new Loaded(() => container.get(MarketplaceService).getProductsByCategory(id ?? 0)),
  );
  useEffect(() => {
    if (id === undefined) leavePage(handle);
    else void products.load();
  }, [id]);
  const name = (data as Category | undefined)?.label ?? products.value?.[0]?.category;
  return (
    <ProductListPage
      title={name ?? translate('MARKETPLACE.DETAILED_SUB_CATEGORY_TILE')}
      products={products}
    />
  );
}
