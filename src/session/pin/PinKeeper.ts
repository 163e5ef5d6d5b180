import { isOpenEnd } from '../../backend/ApiError';
import { isWrongPin } from '../../backend/isWrongPin';
import { attempt } from '../../core/attempt';
import type { Container } from '../../core/Container';
import { isBiometryOn } from '../../core/customer';
import { debugLog } from '../../core/debugLog';
import { oneAfterAnother } from '../../core/oneAfterAnother';
import { SecureStore } from '../../core/SecureStore';
import { StoreData } from '../../core/StoreData';
import { openTabChannel } from '../../platform/openTabChannel';
import { noteOpenAccount } from '../moneyAccount/noteOpenAccount';
import { givenPin, NO_PIN, type PinEvent, type PinState, pinOf, pinWays } from './PinState';
import { biometryName } from './pinFacts';

const PATIENCE_MS = 5000;

/**
 * The only one who knows the customer's PIN: for as long as the app runs, and behind the fingerprint on the device.
 * Each wrong one costs the customer a try, and the third closes the account, so that a refused one is never sent again
 * unasked. Nothing of it outlives the session, or the line.
 */
export class PinKeeper {
  #state: PinState = NO_PIN;
  /** Two facts outlive a refusal, each until it is told. */
  #hasChanged = false;
  #isFingerprintLost = false;
  /** One call after another carries the known PIN: only the first one does when it is outdated. */
  readonly #inTurn = oneAfterAnother();
  /** One question after another: what is typed for one opens the next, too. */
  readonly askInTurn = oneAfterAnother();

  static make(it: Container): PinKeeper {
    return new PinKeeper(it.get(StoreData), it.get(SecureStore), openTabChannel('pin'));
  }

  constructor(
    private readonly storeData: StoreData,
    private readonly secureStore: SecureStore,
    /** The app's other tabs, which know the same PIN: what one has to forget would cost a try in each of them. */
    private readonly otherTabs?: BroadcastChannel,
  ) {
    otherTabs?.addEventListener('message', () => {
      this.#state = NO_PIN;
    });
    storeData.onLineEnd(() => {
      this.#state = NO_PIN;
      this.#hasChanged = false;
      this.#isFingerprintLost = false;
    });
  }

  get pin(): string | null {
    return this.#state.name === 'given' ? null : (pinOf(this.#state) ?? null);
  }

  /** A pad has been left with the PIN that the fingerprint has given, or with one that the customer has typed: null. */
  noteEntry(givenPin: string | null): void {
    if (givenPin === null) this.#follow('typed');
    else this.#follow('given', givenPin);
  }

  /** The back end has accepted it: the fingerprint, where it is on, gives this one from now on. Never fails. */
  async remember(pin: string): Promise<void> {
    this.#follow('accepted', pin);
    await this.noteAccepted();
    if (!isBiometryOn.in(this.storeData)) return attempt(() => this.secureStore.deleteSecureValue());
    try {
      await this.secureStore.writeSecureValue(encodePin(pin));
    } catch (error) {
      debugLog('The device can no longer keep the PIN', error);
      // The one that it still has may be outdated, and would cost the customer a try.
      await attempt(() => this.switchFingerprintOff());
    }
  }

  /** The back end has taken a PIN, whether or not it is to be remembered: the account is open. */
  async noteAccepted(): Promise<void> {
    await noteOpenAccount(this.storeData);
  }

  forget(): void {
    this.#state = NO_PIN;
    this.otherTabs?.postMessage('forget');
  }

  /**
   * Without a PIN it is the last that the pad has given. One that the phone had kept has changed since: the fingerprint
   * would send it again each time, until the account is blocked.
   */
  async takeRefusal(refused = givenPin(this.#state)): Promise<void> {
    const hasChanged = refused !== undefined && refused === pinOf(this.#state);
    // Whichever it was: the one that is known may be outdated as well.
    this.forget();
    if (!hasChanged) return;
    this.#hasChanged = true;
    this.#isFingerprintLost ||= isBiometryOn.in(this.storeData);
    await this.switchFingerprintOff();
  }

  /** True once after a refusal of the kept PIN: the customer has typed nothing wrong. */
  takeNews(): boolean {
    const hasChanged = this.#hasChanged;
    this.#hasChanged = false;
    return hasChanged;
  }

  /** Whether the fingerprint is off because the PIN has changed, and not because the customer wanted so. True once. */
  takeFingerprintLoss(): boolean {
    const isLost = this.#isFingerprintLost;
    this.#isFingerprintLost = false;
    return isLost;
  }

  /** From now on the fingerprint stands in for this PIN, which the back end has accepted. */
  async switchFingerprintOn(pin: string): Promise<void> {
    await this.secureStore.writeSecureValue(encodePin(pin));
    this.#follow('accepted', pin);
    this.#isFingerprintLost = false;
    await this.storeData.keepForCustomer(isBiometryOn.as(true));
  }

  /** No PIN is kept on the device any longer. */
  async switchFingerprintOff(): Promise<void> {
    await this.storeData.keepForCustomer({ ...isBiometryOn.as(false), ...biometryName.as('') });
    await this.secureStore.deleteSecureValue();
  }

  /** The PIN that waits behind the fingerprint. A call that carries the same one may be telling that it has changed. */
  async unlock(ownerKey: CryptoKey | undefined): Promise<string | null> {
    await this.#inTurn(async () => {});
    return decodePin(await this.secureStore.readSecureValue(ownerKey));
  }

  /**
   * Opens something with the known PIN; nothing when there is none, or no longer the right one. While a call that carries
   * it hangs, no other sends it.
   */
  open<T>(open: (pin: string) => Promise<T>): Promise<{ opened: T } | undefined> {
    return this.#inTurn(async (letNextGo) => {
      if (this.#state.name !== 'known') return undefined;
      const { pin } = this.#state;
      const openSoon = notForLong(open, () => {
        this.#follow('delayed', pin);
        letNextGo();
      });
      try {
        return { opened: await openSoon(pin) };
      } catch (error) {
        if (isOpenEnd(error)) this.#follow('lost', pin);
        if (!isWrongPin(error)) throw error;
        await this.takeRefusal(pin);
        return undefined;
      } finally {
        this.#follow('answered', pin);
      }
    });
  }

  #follow(event: PinEvent, pin = ''): void {
    this.#state = pinWays[event](this.#state, pin);
  }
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

function encodePin(pin: string): string {
  return btoa(String.fromCharCode(...new TextEncoder().encode(pin)));
}

function decodePin(stored: string | null): string | null {
  if (!stored) return null;
  return new TextDecoder().decode(Uint8Array.from(atob(stored), (letter) => letter.charCodeAt(0)));
}
