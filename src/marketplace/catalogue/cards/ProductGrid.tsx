import type { Loaded } from '../../../backend/Loaded';
import { LoadedList } from '../../../widgets/sections/LoadedList';
import { SkeletonBox } from '../../../widgets/skeletons/SkeletonBox';
import { SlowNetworkNote } from '../../../widgets/wait/SlowNetworkNote';
import type { PhysicalShop } from '../products/PhysicalShop';
import { ProductCard } from './ProductCard';
import styles from './ProductGrid.module.css';

interface ProductGridProps {
  products: Loaded<readonly PhysicalShop[]>;
  emptyText: string;
}

/** Every list of the shop that has a page to itself. */
export function ProductGrid({ products, emptyText }: ProductGridProps) {
  return (
    <LoadedList list={products} emptyText={emptyText} emptyIcon="yondo_market-place" skeleton={<Places />}>
      {(shown) => (
        <ul class={styles.grid}>
          {shown.map((product) => (
            <li key={product.id}>
              <ProductCard product={product} />
            </li>
          ))}
        </ul>
      )}
    </LoadedList>
  );
}

function Places() {
  return (
    <div class={styles.grid}>
      <SlowNetworkNote />
      {Array.from({ length: 6 }, (_, place) => (
        <SkeletonBox key={place} height={262} radius="var(--radius-m)" />
      ))}
    </div>
  );
}
