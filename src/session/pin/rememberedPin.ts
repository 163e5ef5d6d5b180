import { container } from '../../core/Container';
import { PinKeeper } from './PinKeeper';

/** After the back end has accepted a PIN: it opens what comes next, too. Never fails. */
export function rememberPin(pin: string): Promise<void> {
  return container.get(PinKeeper).remember(pin);
}

export function readRememberedPin(): string | null {
  return container.get(PinKeeper).pin;
}

/** A pad has been left with the PIN that the fingerprint has given, or with one that the customer has typed: null. */
export function noteUnlockedPin(pin: string | null): void {
  container.get(PinKeeper).noteEntry(pin);
}

export async function forgetPin({ alsoSecure = true }: { alsoSecure?: boolean } = {}): Promise<void> {
  const keeper = container.get(PinKeeper);
  keeper.forget();
  if (alsoSecure) await keeper.switchFingerprintOff();
}

/** After the back end has refused a PIN; without one it is the last that the pad has given. */
export function forgetRefusedPin(refused?: string): Promise<void> {
  return container.get(PinKeeper).takeRefusal(refused);
}
