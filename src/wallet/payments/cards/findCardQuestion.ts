import { container } from '../../../core/Container';
import { StoreData } from '../../../core/StoreData';
import { declinedCard } from './declinedCard';
import { isCardWaiting } from './isCardWaiting';

/** What home asks about a payment card that an agent hands out: nothing where the customer has said no. */
export async function findCardQuestion(): Promise<(() => Promise<void>) | undefined> {
  const storeData = container.get(StoreData);
  const isWaiting = await isCardWaiting();
  const isDeclined = declinedCard.in(storeData);
  if (isDeclined && !isWaiting) await storeData.keepForCustomer(declinedCard.as(null));
  if (isDeclined || !isWaiting) return undefined;
  const { confirmCard } = await import('./confirmCard');
  return confirmCard;
}
