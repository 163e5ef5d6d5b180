import { useEffect } from 'preact/hooks';
import { ApiClient } from '../../backend/ApiClient';
import { trackScreen } from '../../backend/tracking';
import { container } from '../../core/Container';
import { translate } from '../../core/translations/translate';
import { BasicPage } from '../../widgets/frames/BasicPage';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { MapsHost } from '../../widgets/map/MapsHost';
import { MapView } from '../../widgets/map/MapView';
import { CardList } from '../../widgets/sections/CardList';
import { LoadedList } from '../../widgets/sections/LoadedList';
import { SkeletonBox } from '../../widgets/skeletons/SkeletonBox';
import { useStore } from '../../widgets/useStore';
import { AgenciesStore } from './AgenciesStore';
import { AgencyTile } from './AgencyTile';
import styles from './OurAgenciesPage.module.css';

/** Where Corvane's agencies are, and the way to them. */
export function OurAgenciesPage() {
  const store = useStore(() => new AgenciesStore(container.get(ApiClient), container.get(MapsHost)));
  useEffect(() => {
    trackScreen('ourAgencies', 'OurAgenciesPage');
    void store.agencies.load();
  }, [store]);
  const { agencies } = store;
  const isLooking = !agencies.value && !agencies.problem;
  // Beside the list: a map within it would take the swipes that are meant to scroll.
  const header = (
    <>
      <PageHeader title={translate('NEARBY_AGENCIES.TITLE')} />
      <div class={styles.map}>
        {isLooking ? (
          <SkeletonBox height="40dvh" radius="0" />
        ) : (
          <MapView sight={store.sight.value} markers={store.markers.value} line={store.line.value} />
        )}
      </div>
    </>
  );
  return (
    <BasicPage header={header}>
      <LoadedList
        list={agencies}
        shown={store.inOrder.value}
        emptyText={translate('NEARBY_AGENCIES.NONE')}
        emptyIcon="agence"
      >
        {(shown) => (
          <CardList>
            {shown.map((agency) => (
              <li key={agency.id}>
                <AgencyTile store={store} agency={agency} />
              </li>
            ))}
          </CardList>
        )}
      </LoadedList>
    </BasicPage>
  );
}
