import { useEffect, useState } from 'preact/hooks';
import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { AdsService } from '../../engagement/ads/AdsService';
import { OfferSlides } from '../../widgets/promotions/OfferSlides';
import type { PromotedItem } from '../../widgets/promotions/performItemActions';

/** What the operator promotes at the foot of a page, by the name that the operator gives the place. */
export function AdSlides({ place }: { place: string }) {
  const [ads, setAds] = useState<readonly PromotedItem[]>([]);
  useEffect(() => {
    const loading = container.get(AdsService).getAds(6, place);
    loading.then(setAds, (error) => debugLog('The slides could not be loaded', error));
  }, []);
  return <OfferSlides offers={ads} />;
}
