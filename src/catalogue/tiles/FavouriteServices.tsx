import { useEffect, useState } from 'preact/hooks';
import { container } from '../../core/Container';
import { translate } from '../../core/translations/translate';
import { runAfterDelay } from '../../core/values/runAfterDelay';
import { SkeletonShimmer } from '../../widgets/skeletons/SkeletonShimmer';
import { useInSight } from '../../widgets/stack/useInSight';
import { favouriteServices } from '../favouriteServices';
import { builtInServices, type ServiceId, servicesOf } from '../items/builtInServices';
import type { UiItem } from '../items/UiItem';
import { MiniServices } from '../MiniServices';
import { ServiceStates } from '../states/ServiceStates';
import styles from './FavouriteServices.module.css';
import { ServiceTile, ServiceTilePlaceholder } from './ServiceTile';

interface FavouriteServicesProps {
  /** The page's own list, such as "HOME". */
  page: 'HOME' | 'ZMY' | 'TELCO';
  /** What newcomers see. */
  defaults: readonly ServiceId[];
  /** Has a place of its own on the page. */
  shownElsewhere?: ServiceId;
}

const PATIENCE_MS = 2000;
const PLACES = ['first', 'second', 'third', 'fourth'];

/** The customer's own services on a page. While they are being found out, the row keeps their places. */
export function FavouriteServices(props: FavouriteServicesProps) {
  const [items, setItems] = useState<readonly UiItem[]>();
  const isInSight = useInSight();
  // Each time that the page comes into sight: what was used meanwhile may have moved up.
  useEffect(() => {
    if (!isInSight) return;
    const inTime = runAfterDelay(() => items ?? servicesOf(...props.defaults), PATIENCE_MS);
    void Promise.race([findFavourites(props), inTime]).then(setItems);
  }, [isInSight]);
  return (
    <section>
      <h2 class={styles.title}>{translate('FAVORITES')}</h2>
      {items ? (
        <div class={styles.row}>
          {container
            .get(ServiceStates)
            .filterServicesByProfile(items)
            .map((item) => (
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

function findFavourites({ page, ...offer }: FavouriteServicesProps): Promise<readonly UiItem[]> {
  const miniServices = container.get(MiniServices).itemsFor(`${page}_FAV_SERVICES`);
  return favouriteServices(`${page}.FAV_SERVICES`, {
    ...offer,
    services: [...builtInServices.values(), ...miniServices],
  });
}
