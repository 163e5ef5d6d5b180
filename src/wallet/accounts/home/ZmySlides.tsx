/*
 * Draws a carousel of up to six requested promotions, fetched once after the first render, and
 * draws nothing while the list is empty.
 */
import { useEffect, useState } from 'preact/hooks';
import { container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { AdsService } from '../../../engagement/ads/AdsService';
import { SlideShow } from '../../../widgets/carousel/SlideShow';
import { ActionItemTile } from '../../../widgets/promotions/ActionItemTile';
import type { PromotedItem } from '../../../widgets/promotions/performItemActions';

export function ZmySlides() {
  const [ads, setAds] = useState<readonly PromotedItem[]>([]);
  useEffect(() => {
    const loading = container.get(AdsService).getAds(6, 'ZMY_SLIDES');
    // A failure is only logged. The list then stays empty, so the page shows neither a gap nor an
    // error.
    loading.then(setAds, (error) => debugLog('The slides could not be loaded', error));
  }, []);
  if (!ads.length) return null;
  return <SlideShow slides={ads.map((ad) => ({ title: ad.title, content: <ActionItemTile item={ad} /> }))} />;
}
