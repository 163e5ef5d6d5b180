import { useEffect } from 'preact/hooks';
import { trackScreen } from '../../../backend/tracking';
import { container } from '../../../core/Container';
import { translate } from '../../../core/translations/translate';
import { ChipRow } from '../../../widgets/choices/ChipRow';
import { BasicPage } from '../../../widgets/frames/BasicPage';
import { PageHeader } from '../../../widgets/frames/PageHeader';
import { LoadedList } from '../../../widgets/sections/LoadedList';
import { useLoadedAgain } from '../../../widgets/stack/useLoadedAgain';
import { useStore } from '../../../widgets/useStore';
import { PicturePlaces } from '../../PicturePlaces';
import styles from './CornerTVPage.module.css';
import { TvBucketCard } from './TvBucketCard';
import { TvCornerStore } from './TvCornerStore';

/** All that there is to watch, by its kind. */
export function CornerTVPage() {
  const store = useStore(() => new TvCornerStore(container));
  useEffect(() => {
    trackScreen('live_tv', 'CornerTVPage');
    void store.start();
  }, [store]);
  useLoadedAgain(store.server);
  const { keyword, buckets } = store.shown.value;
  return (
    <BasicPage
      header={
        <>
          <PageHeader title={translate('CORNER_TV.TITLE')} />
          <ChipRow
            label={translate('CORNER_TV.CATEGORIES')}
            chips={store.categories.value.map((each) => ({
              key: each.keyword,
              label: translate(each.title),
            }))}
            selected={[keyword]}
            onSelect={(each) => store.select(each)}
            isLoading={store.server.isLoading}
          />
        </>
      }
    >
      <LoadedList
        list={buckets}
        emptyText={translate('CORNER_TV.GETTING_BUCKETS_IS_EMPTY')}
        emptyIcon="yondo_abonnement-tv"
        skeleton={<PicturePlaces />}
      >
        {(found) => (
          <ul class={styles.buckets}>
            {found.map((bucket) => (
              <li key={bucket.id}>
                <TvBucketCard bucket={bucket} />
              </li>
            ))}
          </ul>
        )}
      </LoadedList>
    </BasicPage>
  );
}
