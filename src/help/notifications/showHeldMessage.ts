import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { heldMessage } from './heldMessage';

/** The customer is at home now. */
export async function showHeldMessage(): Promise<void> {
  const storeData = container.get(StoreData);
  const message = heldMessage.in(storeData);
  await storeData.keepForCustomer(heldMessage.as(null));
  if (!message) return;
  const { showLandingMessage } = await import('./showLandingMessage');
  await showLandingMessage(message);
}
