import type { UiItem } from '../catalogue/items/UiItem';
import { ServiceTile, ServiceTilePlaceholder } from '../catalogue/tiles/ServiceTile';
import { translate } from '../core/translations/translate';
import { SkeletonShimmer } from '../widgets/skeletons/SkeletonShimmer';
import styles from './FavouriteServices.module.css';

const PLACES = ['first', 'second', 'third', 'fourth'];

/** While the services are being found out, the row keeps their places. */
export function FavouriteServices({ items }: { items: readonly UiItem[] | undefined }) {
  return (
    <section>
      <h2 class={styles.title}>{translate('FAVORITES')}</h2>
      {items ? (
        <div class={styles.row}>
          {items.map((item) => (
            <ServiceTile key={item.id} item={item} />
          ))}
        </div>
      ) : (
        <SkeletonShimmer>
          <div class={styles.row}>
            {PLACES.map((place) => (
              <ServiceTilePlaceholder key={place} />
            ))}
          </div>
        </SkeletonShimmer>
      )}
    </section>
  );
}
