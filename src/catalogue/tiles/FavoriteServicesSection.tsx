import { useLayoutEffect, useState } from 'preact/hooks';
import { openOnTap } from '../../backend/openOnTap';
import { container } from '../../core/Container';
import { Kept } from '../../core/Kept';
import { Navigator } from '../../core/navigation/Navigator';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { textsOf } from '../../core/values/fieldReaders';
import { runAfterDelay } from '../../core/values/runAfterDelay';
import { SectionTitle } from '../../widgets/sections/SectionTitle';
import { SkeletonShimmer } from '../../widgets/skeletons/SkeletonShimmer';
import { useInSight } from '../../widgets/stack/useInSight';
import { loadFavoriteServices, withIds } from '../loadFavoriteServices';
import { MiniServices } from '../MiniServices';
import { ServiceCatalogue } from '../ServiceCatalogue';
import { builtInServices, type ServiceId, servicesOf } from '../services/builtInServices';
import { type Service, withoutNamesakes } from '../services/Service';
import { useMiniServices } from '../useMiniServices';
import styles from './FavoriteServicesSection.module.css';
import { ServiceTile, ServiceTilePlaceholder } from './ServiceTile';

interface FavoriteServicesSectionProps {
  /** The page's own list, such as "HOME". */
  page: keyof typeof lastShown;
  /** What newcomers see. */
  defaults: readonly ServiceId[];
  /** Has a place of its own on the page. */
  shownElsewhere?: ServiceId;
}

const PATIENCE_MS = 2000;
const PLACES = ['first', 'second', 'third', 'fourth'];

/** The ids of those that each page showed last; none at first. */
const lastShown = {
  HOME: new Kept('shownServicesHOME', textsOf),
  ZMY: new Kept('shownServicesZMY', textsOf),
  TELCO: new Kept('shownServicesTELCO', textsOf),
};

/** The customer's own services on a page. Until they are known for the first time, the row keeps their places. */
export function FavoriteServicesSection(props: FavoriteServicesSectionProps) {
  const { shown, services, choose } = useFavourites(props);
  const customise = async () => {
    const favoritesKey = `${props.page}.FAV_SERVICES`;
    const offered = toChooseFrom(services);
    const before = (shown ?? []).filter((service) => offered.includes(service)).map(({ id }) => id);
    const chosen = await openOnTap(
      () => import('./chooseFavoriteServices'),
      (it) => it.chooseFavoriteServices({ favoritesKey, services: offered, shown: before }),
    );
    if (chosen) choose(chosen);
  };
  return (
    <section>
      <SectionTitle
        title={translate('FAVORITES')}
        actionLabel={translate('CUSTOMISE')}
        icon="edit"
        onTap={customise}
      />
      {shown ? (
        <div class={styles.row}>
          {container
            .get(ServiceCatalogue)
            .forCustomer(shown)
            .map((service) => (
              <ServiceTile key={service.id} service={service} />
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

/**
 * Those that are shown stay for as long as the page is in sight: one that moves under the finger opens something else.
 * What was used or has arrived meanwhile shows at the next visit.
 */
function useFavourites({ page, ...offer }: FavoriteServicesSectionProps) {
  const storeData = container.get(StoreData);
  const menu = `${page}_FAV_SERVICES`;
  const withPublished = (published: readonly Service[]) =>
    container.get(ServiceCatalogue).forCustomer([...builtInServices.values(), ...published]);
  const services = withPublished(useMiniServices(menu));
  const findServices = () => withPublished(container.get(MiniServices).ofMenu(menu));
  const keep = (ids: readonly string[]) => void storeData.keepForCustomer(lastShown[page].as([...ids]));
  const findKept = () => allOf(lastShown[page].in(storeData), findServices());
  const [shown, setShown] = useState(findKept);
  const isInSight = useInSight();
  const [choices, countChoice] = useState(0);
  // Before the page is drawn, since it may be tapped from then on.
  useLayoutEffect(() => {
    if (!isInSight) return;
    let isNewest = true;
    const showFirst = (found: readonly Service[]) => isNewest && setShown((before) => before ?? found);
    setShown((before) => findKept() ?? before);
    void runAfterDelay(() => showFirst(servicesOf(...offer.defaults)), PATIENCE_MS);
    void loadFavoriteServices(`${page}.FAV_SERVICES`, { ...offer, findServices }).then((found) => {
      showFirst(found);
      if (isNewest) keep(found.map(({ id }) => id));
    });
    return () => {
      isNewest = false;
    };
  }, [isInSight, choices]);
  const choose = (ids: readonly string[]) => {
    keep(ids);
    countChoice(choices + 1);
  };
  return { shown, services, choose };
}

/** Home leads nowhere new, and the other is for a day on which nothing else works. */
const NO_FAVOURITES: readonly string[] = [
  'BOTTOM_NAVBAR.HOME',
  'ALL.ACCOUNT.UNBLOCK_ACCOUNT',
] satisfies ServiceId[];

/** All that lead this customer somewhere. */
function toChooseFrom(services: readonly Service[]): readonly Service[] {
  const navigator = container.get(Navigator);
  return withoutNamesakes(
    services.filter(({ id, url }) => navigator.hasPage(url) && !NO_FAVOURITES.includes(id)),
  );
}

/** Nothing when one of them is not known yet: the others would move when it comes. */
function allOf(ids: readonly string[], services: readonly Service[]): readonly Service[] | undefined {
  const shown = withIds(ids, services);
  return shown.length && shown.length === ids.length ? shown : undefined;
}
