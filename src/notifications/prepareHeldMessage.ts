import { container } from '../core/Container';
import { StoreData } from '../core/StoreData';
import { heldMessage } from './heldMessage';

/** Gives what shows it, for when the customer is at home. Its code has come by then. */
export async function prepareHeldMessage(): Promise<() => Promise<void>> {
  const { showLandingMessage } = await import('./showLandingMessage');
  return async () => {
    const storeData = container.get(StoreData);
    const message = heldMessage.in(storeData);
    await storeData.keepForCustomer(heldMessage.as(null));
    if (message) await showLandingMessage(message);
  };
}
