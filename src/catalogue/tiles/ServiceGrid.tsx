import { SkeletonShimmer } from '../../widgets/skeletons/SkeletonShimmer';
import type { UiItem } from '../items/UiItem';
import styles from './ServiceGrid.module.css';
import { ServiceTile, ServiceTilePlaceholder } from './ServiceTile';

export function ServiceGrid({ items }: { items: readonly UiItem[] }) {
  return (
    <div class={styles.grid}>
      {items.map((item) => (
        <ServiceTile key={item.id} item={item} />
      ))}
    </div>
  );
}

/** Holds the places of services whose order is not known yet. */
export function ServiceGridPlaces({ items }: { items: readonly UiItem[] }) {
  return (
    <SkeletonShimmer>
      <div class={styles.grid}>
        {items.map(({ id }) => (
          <ServiceTilePlaceholder key={id} />
        ))}
      </div>
    </SkeletonShimmer>
  );
}
