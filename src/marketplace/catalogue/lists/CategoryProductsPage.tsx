import { useEffect } from 'preact/hooks';
import type { LoadedPages } from '../../../backend/LoadedPages';
import { container } from '../../../core/Container';
import type { PageProps } from '../../../core/navigation/route';
import { translate } from '../../../core/translations/translate';
import { numberOf } from '../../../core/values/fieldReaders';
import { useStore } from '../../../widgets/useStore';
import { isShopWindow, MarketplaceService } from '../products/MarketplaceService';
import type { PhysicalShop } from '../products/PhysicalShop';
import { ProductListPage } from './ProductListPage';

/** All products of a section. They go on where it ended; after a reload they begin anew. */
export function CategoryProductsPage({ query, data }: PageProps) {
  const window = isShopWindow(query.window) ? query.window : 'NEWS';
  const products = useStore(
    () =>
      (data as LoadedPages<PhysicalShop> | undefined) ??
      container.get(MarketplaceService).sectionOf(window, numberOf(query.cat)).products,
  );
  useEffect(() => {
    if (!products.value) void products.load();
  }, [products]);
  return <ProductListPage title={translate(`MARKETPLACE.${window}`)} products={products} />;
}
