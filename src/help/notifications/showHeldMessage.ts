import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { readLanding } from './PushNotification';

/** Shows the operator's message that has waited until the customer is at home: it must not open over anything else. */
export async function showHeldMessage(): Promise<void> {
  const storeData = container.get(StoreData);
  const message = readLanding(storeData.data.heldMessage);
  await storeData.keepForCustomer({ heldMessage: null });
  if (!message) return;
  const { showLandingMessage } = await import('./showLandingMessage');
  await showLandingMessage(message);
}
