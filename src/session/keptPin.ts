import { isOpenEnd } from '../backend/ApiError';
import { isWrongPin } from '../backend/isWrongPin';
import { oneAfterAnother } from '../core/oneAfterAnother';
import { doubtPin, forgetPin, forgetRefusedPin, isPinDoubted, readRememberedPin } from './rememberedPin';

const PATIENCE_MS = 5000;

const inTurn = oneAfterAnother();

/**
 * Opens something with the PIN that is remembered; nothing when there is none, or no longer the right one. It may have
 * changed elsewhere, and each wrong one costs the customer a try: calls carry it one after another, so that only the
 * first one does when it is outdated. While one hangs, no other sends it.
 */
export function withKeptPin<T>(open: (pin: string) => Promise<T>): Promise<{ opened: T } | undefined> {
  return inTurn(async (letNextGo) => {
    const pin = readRememberedPin();
    if (pin === null || isPinDoubted()) return undefined;
    const openSoon = notForLong(open, () => {
      doubtPin(true);
      letNextGo();
    });
    try {
      return { opened: await openSoon(pin) };
    } catch (error) {
      // Without an answer it may have cost a try: it isn't sent again unasked.
      if (isOpenEnd(error)) await forgetPin({ alsoSecure: false });
      if (!isWrongPin(error)) throw error;
      await forgetRefusedPin(pin);
      return undefined;
    } finally {
      doubtPin(false);
    }
  });
}

/** Others wait for the answer to a call that carries a PIN, until it takes too long. */
export function notForLong<T>(
  open: (pin: string) => Promise<T>,
  letNextGo: () => void,
): (pin: string) => Promise<T> {
  return async (pin) => {
    const timer = setTimeout(letNextGo, PATIENCE_MS);
    try {
      return await open(pin);
    } finally {
      clearTimeout(timer);
    }
  };
}

/** Until then nobody knows whether the PIN behind the fingerprint, which is the same one, still holds. */
export function whenKeptPinIsAnswered(): Promise<void> {
  return inTurn(async () => {});
}
