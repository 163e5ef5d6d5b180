import type { Texts } from '../world/Refusal';
import { fitPush } from './fitPush';
import type { Notice } from './Mailbox';
import { type PushAddress, pushSender } from './PushSender';

interface Phone {
  msisdn: string;
  language: keyof Texts;
  address: PushAddress;
}

const MINUTE_S = 60;
/** The agent doesn't wait longer. */
const WITHDRAWAL_LIFETIME_S = 20 * MINUTE_S;
const LIFETIME_S = 24 * 60 * MINUTE_S;

/** Phones that hear of messages also while the app is closed there. */
export class ClosedPhones {
  /** By their address: it belongs to whoever has signed in there last. */
  readonly #phones = new Map<string, Phone>();

  of(msisdn: string): readonly Phone[] {
    return [...this.#phones.values()].filter((phone) => phone.msisdn === msisdn);
  }

  add(phone: Phone): void {
    this.#phones.set(phone.address.endpoint, phone);
  }

  clear(): void {
    this.#phones.clear();
  }

  tell(msisdn: string, notice: Notice): void {
    for (const phone of this.of(msisdn)) void this.#push(phone, notice);
  }

  async #push({ address, language }: Phone, notice: Notice): Promise<void> {
    const { identifier, title, body, landing } = notice;
    // What has something of its own to show is about no withdrawal, whatever its id.
    const payload = landing ? {} : notice.payload;
    const message = fitPush({ identifier, title: title[language], body: body[language], payload, language });
    const lifetime = payload.id ? WITHDRAWAL_LIFETIME_S : LIFETIME_S;
    try {
      const isWanted = await pushSender.send(address, message, lifetime);
      // The customer has signed out there, or no longer allows it.
      if (!isWanted) this.#phones.delete(address.endpoint);
    } catch (error) {
      console.warn(`A closed app could not be reached: ${error}`);
    }
  }
}
