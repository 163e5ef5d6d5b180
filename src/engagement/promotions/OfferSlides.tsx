import { SlideShow } from '../../widgets/carousel/SlideShow';
import { useSingleRun } from '../../widgets/useSingleRun';
import type { PromotedItem } from '../ads/PromotedItem';
import { OfferPicture } from './OfferPicture';
import styles from './OfferSlides.module.css';
import { performItemActions } from './performItemActions';

/** The pictures of the operator's offers, one after the other. Without any they take no room. */
export function OfferSlides({ offers }: { offers: readonly PromotedItem[] }) {
  const pictures = offers.filter(isPicture);
  if (!pictures.length) return null;
  const slides = pictures.map((offer) => <Slide key={offer.media} offer={offer} />);
  return <SlideShow key={pictures.map(({ media }) => media).join()} slides={slides} />;
}

function isPicture({ media, type = '' }: PromotedItem): boolean {
  return media !== undefined && !/^(video|text|audio)$/i.test(type);
}

/** An offer that asks for nothing to be done is only a picture. */
function Slide({ offer }: { offer: PromotedItem }) {
  const { run } = useSingleRun(() => performItemActions(offer));
  return (
    <button type="button" class={styles.slide} disabled={!offer.action} onClick={run}>
      <OfferPicture item={offer} />
    </button>
  );
}
