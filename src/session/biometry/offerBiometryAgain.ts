import { attempt } from '../../core/attempt';
import { container } from '../../core/Container';
import { isPaymentUnderWay } from '../../core/paymentUnderWay';
import { whenTrue } from '../../core/whenTrue';
import { PinKeeper } from '../pin/PinKeeper';
import { askForBiometryUsage } from './askForBiometryUsage';

/** The fingerprint stood in for a PIN that has changed since. The new one, which the back end has accepted, may follow. */
export async function offerBiometryAgain(pin: string): Promise<void> {
  await whenTrue(() => !isPaymentUnderWay.value);
  if (!container.get(PinKeeper).takeFingerprintLoss()) return;
  await attempt(() => askForBiometryUsage(pin));
}
