import { useEffect, useState } from 'preact/hooks';
import { openOnTap } from '../../backend/openOnTap';
import { container } from '../../core/Container';
import { Kept } from '../../core/Kept';
import { Navigator } from '../../core/navigation/Navigator';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { runAfterDelay } from '../../core/values/runAfterDelay';
import { SectionTitle } from '../../widgets/sections/SectionTitle';
import { SkeletonShimmer } from '../../widgets/skeletons/SkeletonShimmer';
import { useInSight } from '../../widgets/stack/useInSight';
import { builtInServices, type ServiceId, servicesOf } from '../items/builtInServices';
import { serviceName, type UiItem } from '../items/UiItem';
import { itemsOf, loadFavoriteServices } from '../loadFavoriteServices';
import { MiniServices } from '../MiniServices';
import { ServiceCatalogue } from '../ServiceCatalogue';
import { ServiceStates } from '../states/ServiceStates';
import { useMiniServices } from '../useMiniServices';
import styles from './FavoriteServicesSection.module.css';
import { ServiceTile, ServiceTilePlaceholder } from './ServiceTile';

interface FavoriteServicesSectionProps {
  /** The page's own list, such as "HOME". */
  page: 'HOME' | 'ZMY' | 'TELCO';
  /** What newcomers see. */
  defaults: readonly ServiceId[];
  /** Has a place of its own on the page. */
  shownElsewhere?: ServiceId;
}

const PATIENCE_MS = 2000;
const PLACES = ['first', 'second', 'third', 'fourth'];

/** The customer's own services on a page. Until they are known for the first time, the row keeps their places. */
export function FavoriteServicesSection(props: FavoriteServicesSectionProps) {
  const { items, services, refresh } = useFavourites(props);
  const customise = async () => {
    const favoritesKey = `${props.page}.FAV_SERVICES`;
    const offered = toChooseFrom(services);
    const shown = (items ?? []).filter((item) => offered.includes(item)).map(({ id }) => id);
    const isChanged = await openOnTap(
      () => import('./chooseFavoriteServices'),
      (it) => it.chooseFavoriteServices({ favoritesKey, services: offered, shown }),
    );
    if (isChanged) refresh();
  };
  return (
    <section>
      <SectionTitle
        title={translate('FAVORITES')}
        actionLabel={translate('CUSTOMISE')}
        icon="edit"
        onTap={customise}
      />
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

/** At once those that were shown last. Whenever the page comes into sight, what was used meanwhile may have moved up. */
function useFavourites({ page, ...offer }: FavoriteServicesSectionProps) {
  const storeData = container.get(StoreData);
  const menu = `${page}_FAV_SERVICES`;
  const services = [...builtInServices.values(), ...useMiniServices(menu)];
  const findServices = () => [...builtInServices.values(), ...container.get(MiniServices).itemsOf(menu)];
  const lastShown = new Kept<ReturnType<typeof allOf>, string[]>(`shownServices${page}`, (ids) =>
    allOf(ids, services),
  );
  const [items, setItems] = useState(() => lastShown.in(storeData));
  const isInSight = useInSight();
  const [choices, countChoice] = useState(0);
  useEffect(() => {
    if (!isInSight) return;
    let isNewest = true;
    const showDefaults = () => isNewest && setItems((shown) => shown ?? servicesOf(...offer.defaults));
    void runAfterDelay(showDefaults, PATIENCE_MS);
    void loadFavoriteServices(`${page}.FAV_SERVICES`, { ...offer, findServices }).then((found) => {
      if (!isNewest) return;
      setItems(found);
      void storeData.keepForCustomer(lastShown.as(found.map(({ id }) => id)));
    });
    return () => {
      isNewest = false;
    };
  }, [isInSight, choices]);
  return { items, services, refresh: () => countChoice(choices + 1) };
}

/** Home leads nowhere new, and the other is for a day on which nothing else works. */
const NO_FAVOURITES: readonly string[] = [
  'BOTTOM_NAVBAR.HOME',
  'ALL.ACCOUNT.UNBLOCK_ACCOUNT',
] satisfies ServiceId[];

/** All that lead this customer somewhere. Some stand in the catalogue under several ids. */
function toChooseFrom(services: readonly UiItem[]): readonly UiItem[] {
  const navigator = container.get(Navigator);
  const ownServices = container.get(ServiceCatalogue).filterServicesByClass(services);
  const open = container
    .get(ServiceStates)
    .filterServicesByProfile(ownServices)
    .filter(({ id, url }) => navigator.hasPage(url) && !NO_FAVOURITES.includes(id));
  const names = open.map(serviceName);
  return open.filter((_, index) => names.indexOf(names[index]!) === index);
}

/** Nothing when one of them is not known yet: the others would move when it comes. */
function allOf(ids: unknown, services: readonly UiItem[]): readonly UiItem[] | undefined {
  if (!Array.isArray(ids)) return undefined;
  const items = itemsOf(ids, services);
  return items.length === ids.length ? items : undefined;
}
