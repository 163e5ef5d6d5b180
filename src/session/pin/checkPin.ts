import { ApiClient } from '../../backend/ApiClient';
import { container } from '../../core/Container';
import { PinKeeper } from './PinKeeper';

/** Fails unless the back end accepts the PIN. */
export async function checkPin(msisdn: string, pin: string): Promise<void> {
  const api = container.get(ApiClient);
  await api.postWithPin('/wallet-manager/checkSecret', (scramble) => ({ msisdn, secret: scramble(pin) }));
  await container.get(PinKeeper).noteAccepted();
}
