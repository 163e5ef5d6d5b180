import type { Loaded } from '../../../backend/Loaded';
import { openRoute } from '../../../core/navigation/navigation';
import { translate } from '../../../core/translations/translate';
import { SectionTitle } from '../../../widgets/sections/SectionTitle';
import { SkeletonBox } from '../../../widgets/skeletons/SkeletonBox';
import type { PhysicalShop } from '../products/PhysicalShop';
import styles from './PagedProductSection.module.css';
import { ProductCard } from './ProductCard';

/** What the page of all products goes on with. */
export interface CategoryBrowseArgs {
  title: string;
  products: Loaded<readonly PhysicalShop[]>;
}

/** The rest is one tap away. */
const SHOWN = 20;

/** Some products side by side, and the way to all of them. A list that is empty, or can't be had, takes no room. */
export function PagedProductSection({ title, products }: CategoryBrowseArgs) {
  const { value, problem } = products;
  if (value ? !value.length : problem) return null;
  const seeAll = () => openRoute('/marketplace/see-all', { arguments: { title, products } });
  return (
    <section>
      <SectionTitle title={title} actionLabel={translate('SEE_ALL')} onTap={value && seeAll} />
      <ul class={styles.strip}>
        {value?.slice(0, SHOWN).map((product) => (
          <li key={product.id}>
            <ProductCard product={product} />
          </li>
        )) ??
          [1, 2, 3].map((place) => (
            <li key={place}>
              <SkeletonBox height={240} radius="var(--radius-m)" />
            </li>
          ))}
      </ul>
    </section>
  );
}
