import { PictureCard } from '../../../widgets/sections/PictureCard';
import { moneyOrFree } from '../cards/moneyOrFree';
import { openProductDetail } from '../cards/openProductDetail';
import { ShopPicture } from '../cards/ShopPicture';
import { EventFacts } from '../events/EventFacts';
import { type PhysicalShop, priceOf } from '../products/PhysicalShop';
import styles from './EventOfferCard.module.css';

/** An event, with all that decides whether one goes there. */
export function EventOfferCard({ offer }: { offer: PhysicalShop }) {
  // Whatever kind the back end calls it.
  const event = { ...offer, typeProduct: 'TICKET' };
  const price = priceOf(offer);
  return (
    <PictureCard onTap={() => openProductDetail(event)}>
      <span class={styles.picture}>
        <ShopPicture source={offer.image} ratio={1.9} />
        {price !== undefined && <strong class={styles.price}>{moneyOrFree(price)}</strong>}
      </span>
      <span class={styles.texts}>
        <strong class={styles.name}>{offer.name}</strong>
        <span>{offer.category}</span>
        <EventFacts offer={offer} />
      </span>
    </PictureCard>
  );
}
