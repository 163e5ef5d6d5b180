import { container } from '../../core/Container';
import { PinKeeper } from './PinKeeper';

/** Opens something with the PIN that is remembered; nothing when there is none, or no longer the right one. */
export function withKeptPin<T>(open: (pin: string) => Promise<T>): Promise<{ opened: T } | undefined> {
  return container.get(PinKeeper).open(open);
}
