import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { TelcoAccount } from '../../money/telco/TelcoAccount';
import type { Receiver } from '../../payment/receiver/Receiver';
import { addNumberToRecents } from '../../widgets/contacts/addNumberToRecents';

/**
 * Something has been bought for a line. `cover` hides what the customer's own held before: it would be read as if nothing
 * had come.
 */
export function noteDelivery(
  favoritesKey: string,
  receiver: Receiver,
  cover: (line: TelcoAccount) => void,
): Promise<void> {
  if (receiver.msisdn === container.get(StoreData).ownNumber) cover(container.get(TelcoAccount));
  return addNumberToRecents(favoritesKey, receiver);
}
