import { isOpenEnd } from '../backend/ApiError';
import { isWrongPin } from '../backend/isWrongPin';
import { oneAfterAnother } from '../core/oneAfterAnother';
import { forgetPin, forgetRefusedPin, readRememberedPin } from './rememberedPin';

const inTurn = oneAfterAnother();

/**
 * Opens something with the PIN that is remembered; nothing when there is none, or no longer the right one. It may have
 * changed elsewhere, and each wrong one costs the customer a try: calls carry it one after another, so that only the
 * first one does when it is outdated.
 */
export function withKeptPin<T>(open: (pin: string) => Promise<T>): Promise<{ opened: T } | undefined> {
  return inTurn(async () => {
    const pin = readRememberedPin();
    if (pin === null) return undefined;
    try {
      return { opened: await open(pin) };
    } catch (error) {
      // Without an answer it may have cost a try: it isn't sent again unasked.
      if (isOpenEnd(error)) await forgetPin({ alsoSecure: false });
      if (!isWrongPin(error)) throw error;
      await forgetRefusedPin(pin);
      return undefined;
    }
  });
}

/** Until then nobody knows whether the PIN behind the fingerprint, which is the same one, still holds. */
export function whenKeptPinIsAnswered(): Promise<void> {
  return inTurn(async () => {});
}
