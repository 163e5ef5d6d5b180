import type { ComponentChildren } from 'preact';
import type { Loaded } from '../../../backend/Loaded';
import { openRoute } from '../../../core/navigation/navigation';
import { translate } from '../../../core/translations/translate';
import { BasicPage } from '../../../widgets/frames/BasicPage';
import { HeaderButton } from '../../../widgets/frames/HeaderButton';
import { PageHeader } from '../../../widgets/frames/PageHeader';
import { ProductGrid } from '../cards/ProductGrid';
import { CartButton } from '../cart/CartButton';
import type { PhysicalShop } from '../products/PhysicalShop';

interface ProductListPageProps {
  title: ComponentChildren;
  products: Loaded<readonly PhysicalShop[]>;
  emptyText?: string;
}

/** A list of products that fills a page. */
export function ProductListPage({
  title,
  products,
  emptyText = translate('MARKETPLACE.NO_PRODUCTS_FOUND'),
}: ProductListPageProps) {
  const actions = (
    <>
      <HeaderButton
        icon="search"
        label={translate('MARKETPLACE.LOOKING_FOR')}
        onTap={() => openRoute('/marketplace/global-search')}
      />
      <CartButton />
    </>
  );
  return (
    <BasicPage header={<PageHeader title={title} actions={actions} />}>
      <ProductGrid products={products} emptyText={emptyText} />
    </BasicPage>
  );
}
