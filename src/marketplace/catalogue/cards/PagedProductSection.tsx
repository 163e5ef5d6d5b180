import { joinQuery, queryText } from '../../../core/navigation/address';
import { openRoute } from '../../../core/navigation/navigation';
import { translate } from '../../../core/translations/translate';
import { SectionTitle } from '../../../widgets/sections/SectionTitle';
import { SideStrip } from '../../../widgets/sections/SideStrip';
import { SkeletonBox } from '../../../widgets/skeletons/SkeletonBox';
import { useLoadedAgain } from '../../../widgets/stack/useLoadedAgain';
import type { ShopSection } from '../products/MarketplaceService';
import { ProductCard } from './ProductCard';

/** The rest is one tap away. */
const SHOWN = 20;

/** Some products side by side, and the way to all of them. A list that is empty, or can't be had, takes no room. */
export function PagedProductSection({ window, superCategoryId, products }: ShopSection) {
  const { value, problem } = products;
  useLoadedAgain(products);
  if (value ? !value.length : problem) return null;
  const address = joinQuery('/marketplace/see-all', queryText({ window, cat: superCategoryId }));
  const seeAll = () => openRoute(address, { arguments: products });
  return (
    <section>
      <SectionTitle
        title={translate(`MARKETPLACE.${window}`)}
        actionLabel={translate('SEE_ALL')}
        onTap={value && seeAll}
      />
      <SideStrip itemWidth="42%">
        {value?.slice(0, SHOWN).map((product) => (
          <li key={product.id}>
            <ProductCard product={product} />
          </li>
        )) ??
          [1, 2, 3].map((place) => (
            <li key={place}>
              <SkeletonBox height={235} radius="var(--radius-m)" />
            </li>
          ))}
      </SideStrip>
    </section>
  );
}
