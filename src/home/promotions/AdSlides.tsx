import { container } from '../../core/Container';
import { AdsService } from '../../engagement/ads/AdsService';
import { OfferSlides } from '../../engagement/promotions/OfferSlides';
import { useOffers } from '../../engagement/promotions/useOffers';

/** What the operator promotes at the foot of a page, by the name that the operator gives the place. */
export function AdSlides({ place }: { place: string }) {
  const ads = useOffers(() => container.get(AdsService).getAds(6, place));
  return <OfferSlides offers={ads ?? []} />;
}
