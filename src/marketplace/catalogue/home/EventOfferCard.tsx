import { formatMoney } from '../../../widgets/format/formatMoney';
import { useSingleRun } from '../../../widgets/useSingleRun';
import { openProductDetail } from '../cards/openProductDetail';
import { ShopPicture } from '../cards/ShopPicture';
import { EventFacts } from '../events/EventFacts';
import { type PhysicalShop, priceOf } from '../products/PhysicalShop';
import styles from './EventOfferCard.module.css';

/** An event, with all that decides whether one goes there. */
export function EventOfferCard({ offer }: { offer: PhysicalShop }) {
  const { run } = useSingleRun(() => openProductDetail(offer));
  const price = priceOf(offer) ?? 0;
  return (
    <button type="button" class={styles.card} onClick={run}>
      <span class={styles.picture}>
        <ShopPicture source={offer.image} ratio={1.9} />
        {price > 0 && <strong class={styles.price}>{formatMoney(price)}</strong>}
      </span>
      <span class={styles.texts}>
        <strong class={styles.name}>{offer.name}</strong>
        <span>{offer.category}</span>
        <EventFacts offer={offer} />
      </span>
    </button>
  );
}
