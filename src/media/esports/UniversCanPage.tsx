/*
 * Shows the e-sports offers as picture cards, in the order of weight that the repository gives
 * them. The page only loads and draws: a tap hands the whole offer to openSportsOffer, which works
 * out where it leads. The card's text comes from offerName, which also titles the page that opens,
 * so both read the same.
 */
import { useEffect } from 'preact/hooks';
import { Loaded } from '../../backend/Loaded';
import { trackScreen } from '../../backend/tracking';
import { container } from '../../core/Container';
import { translate } from '../../core/translations/translate';
import { BasicPage } from '../../widgets/frames/BasicPage';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { imageFromSource } from '../../widgets/images/imageFromSource';
import { LoadedList } from '../../widgets/sections/LoadedList';
import { PictureCard } from '../../widgets/sections/PictureCard';
import { useStore } from '../../widgets/useStore';
import { PicturePlaces } from '../PicturePlaces';
import { offerName, openSportsOffer } from './openSportsOffer';
import { SportsRepository } from './SportsRepository';
import styles from './UniversCanPage.module.css';

/** The e-sports corner's front door. */
export function UniversCanPage() {
  // This only says how to load; the request itself starts in the effect below, after the first
  // render. Until it is answered, PicturePlaces fills the page.
  const offers = useStore(() => new Loaded(() => container.get(SportsRepository).getOffers()));
  useEffect(() => {
    trackScreen('univers-can', 'UniversCanPage');
    void offers.load();
  }, [offers]);
  return (
    <BasicPage header={<PageHeader title={translate('ESPORT.TITLE')} />}>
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
                <PictureCard onTap={() => openSportsOffer(offer)}>
                  {imageFromSource(offer.image, { width: '100%', height: 140, fit: 'cover' })}
                  <strong class={styles.name}>{offerName(offer)}</strong>
                </PictureCard>
              </li>
            ))}
          </ul>
        )}
      </LoadedList>
    </BasicPage>
  );
}
