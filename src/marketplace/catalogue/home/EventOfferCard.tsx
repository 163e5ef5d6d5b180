import { formatMoney } from '../../../widgets/format/formatMoney';
import { PictureCard } from '../../../widgets/sections/PictureCard';
import { openProductDetail } from '../cards/openProductDetail';
import { ShopPicture } from '../cards/ShopPicture';
import { EventFacts } from '../events/EventFacts';
import { type PhysicalShop, shelfPriceOf } from '../products/PhysicalShop';
import styles from './EventOfferCard.module.css';

/** An event, with all that decides whether one goes there. */
export function EventOfferCard({ offer }: { offer: PhysicalShop }) {
  // Whatever kind the back end calls it.
  const event = { ...offer, typeProduct: 'TICKET' };
  const price = shelfPriceOf(event);
  return (
    <PictureCard onTap={() => openProductDetail(event)}>
      <span class={styles.picture}>
        <ShopPicture source={offer.image} ratio={1.9} />
        {price !== undefined && <strong class={styles.price}>{formatMoney(price)}</strong>}
      </span>
      <span class={styles.texts}>
        <strong class={styles.name}>{offer.name}</strong>
        <span>{offer.category}</span>
        <EventFacts offer={offer} />
      </span>
    </PictureCard>
  );
}
