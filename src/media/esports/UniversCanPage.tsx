import { useEffect } from 'preact/hooks';
import { Loaded } from '../../backend/Loaded';
import { trackScreen } from '../../backend/tracking';
import { container } from '../../core/Container';
import { translate } from '../../core/translations/translate';
import { AppScold } from '../../widgets/frames/AppScold';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { imageFromSource } from '../../widgets/images/imageFromSource';
import { LoadedList } from '../../widgets/sections/LoadedList';
import { useSingleRun } from '../../widgets/useSingleRun';
import { useStore } from '../../widgets/useStore';
import { PicturePlaces } from '../PicturePlaces';
import { offerName, openSportsOffer } from './openSportsOffer';
import type { SportsOffer } from './SportsOffer';
import { SportsRepository } from './SportsRepository';
import styles from './UniversCanPage.module.css';

/** The e-sports corner's front door. */
export function UniversCanPage() {
  const offers = useStore(() => new Loaded(() => container.get(SportsRepository).getOffers()));
  useEffect(() => {
    trackScreen('univers-can', 'UniversCanPage');
    void offers.load();
  }, [offers]);
  return (
    <AppScold header={<PageHeader title={translate('ESPORT.TITLE')} />}>
      <LoadedList
        list={offers}
        emptyText={translate('ESPORT.OFFERS_EMPTY')}
        emptyIcon="esport"
        skeleton={<PicturePlaces />}
      >
        {(found) => (
          <ul class={styles.offers}>
            {found.map((offer) => (
              <li key={offer.title}>
                <SportsOfferLink offer={offer} />
              </li>
            ))}
          </ul>
        )}
      </LoadedList>
    </AppScold>
  );
}

function SportsOfferLink({ offer }: { offer: SportsOffer }) {
  const { run } = useSingleRun(() => openSportsOffer(offer));
  return (
    <button type="button" class={styles.offer} onClick={run}>
      {imageFromSource(offer.image, { width: '100%', height: 140, fit: 'cover' })}
      <strong>{offerName(offer)}</strong>
    </button>
  );
}
