/*
 * Draws services as a grid of tiles, or as shimmering placeholders in the same grid class, one for
 * each service given. Neither one filters or sorts, so the caller must pass what this customer may
 * see, already in its final order.
 */
import { SkeletonShimmer } from '../../widgets/skeletons/SkeletonShimmer';
import type { Service } from '../services/Service';
import styles from './ServiceGrid.module.css';
import { ServiceTile, ServiceTilePlaceholder } from './ServiceTile';

export function ServiceGrid({ services }: { services: readonly Service[] }) {
  return (
    <div class={styles.grid}>
      {services.map((service) => (
        <ServiceTile key={service.id} service={service} />
      ))}
    </div>
  );
}

/** Holds the places of services whose order is not known yet. */
export function ServiceGridPlaces({ services }: { services: readonly Service[] }) {
  return (
    <SkeletonShimmer>
      <div class={styles.grid}>
        {services.map(({ id }) => (
          <ServiceTilePlaceholder key={id} />
        ))}
      </div>
    </SkeletonShimmer>
  );
}
