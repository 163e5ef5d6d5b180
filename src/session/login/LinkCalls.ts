import type { StoreData } from '../../core/StoreData';
import { fieldsOf, textOf } from '../../core/values/fieldReaders';
import { randomUuid } from '../../platform/deviceId';

const STORED_AS = 'linkCalls';
/** Long enough for whoever taps the link once more, and too short for the next one with the phone. */
const LIFETIME_MS = 10 * 60_000;

interface CallIds {
  link: string;
  resolve: string;
  validate: string;
  since: number;
}

/**
 * Names the calls by which a link signs in until their end is known. Whoever gets no answer taps the link in its message
 * again, which starts the app anew: only the same calls get their answers then, since the link is good once.
 */
export class LinkCalls {
  #ids: CallIds | undefined;

  constructor(private readonly storeData: StoreData) {}

  async idsFor(token: string): Promise<CallIds> {
    // Enough to know it again, too little to sign in with.
    const link = token.slice(-6);
    if (this.#ids?.link !== link) {
      const stored = fieldsOf(await this.storeData.readForDevice(STORED_AS));
      const [resolve, validate] = [stored.resolve, stored.validate].map(textOf);
      const since = Number(stored.since);
      const isOpen = stored.link === link && Math.abs(Date.now() - since) < LIFETIME_MS;
      this.#ids =
        isOpen && resolve && validate
          ? { link, resolve, validate, since }
          : { link, resolve: randomUuid(), validate: randomUuid(), since: Date.now() };
      await this.storeData.keepForDevice({ [STORED_AS]: this.#ids });
    }
    return this.#ids;
  }

  /** Also those of an earlier start: after a sign-in by a code the next customer could get their answers with the old link. */
  close(): void {
    this.#ids = undefined;
    void this.storeData.keepForDevice({ [STORED_AS]: null });
  }
}
