import { EventPost } from './EventPost';
import type { PushHost } from './PushHost';

/** What the operator chooses a customer's messages by. */
export interface PushProfile {
  identifier: string | null;
  language: string;
  firstName: string;
  lastName: string;
  birthDate: string;
  offerName: string;
  offerType: string;
  customerClass: string;
  zmyGrade: string;
}

export type PushAttributes = Readonly<Record<string, string | number | boolean>>;

type Teller = Pick<PushHost, 'tell'>;

interface Customer {
  profile: Partial<PushProfile>;
  host?: Teller;
  hasLeft?: boolean;
}

/** Tells the push service who the customer is, and what he or she does. Without a way to it, it tells nobody. */
export class PushService {
  #customer: Customer = { profile: {} };
  #post: EventPost | undefined;

  /** `openHost` gives the way for whoever is signed in. */
  constructor(private readonly openHost?: () => Promise<Teller>) {}

  get profile(): Partial<PushProfile> {
    return this.#customer.profile;
  }

  /** Somebody has signed in: from now on there is something to tell. */
  startCustomer(): void {
    if (!this.openHost || this.#post) return;
    const customer = this.#customer;
    this.#post = new EventPost(async (bundle) => {
      if (!customer.host) {
        const host = customer.hasLeft ? undefined : await this.openHost!();
        // It may be the next customer's by now.
        if (!host || customer.hasLeft) return { status: 410 };
        customer.host = host;
      }
      return customer.host.tell('events', { profile: customer.profile, ...bundle });
    });
    this.#post.plan();
  }

  /** A way to it that is open already: what happens right before the app is closed has no time to open one. */
  useHost(host: Teller): void {
    this.#customer.host = host;
  }

  /** Only what is known of everybody is left. What was still to be told goes in the customer's own name, or not at all. */
  endCustomer(): void {
    this.#customer.hasLeft = true;
    this.#post?.flush();
    this.#post = undefined;
    this.#customer = { profile: { language: this.profile.language } };
  }

  trackEvent(name: string, params: PushAttributes): void {
    this.#post?.add({ name, params });
  }

  updateProfile(changes: Partial<PushProfile>): void {
    const { profile } = this;
    this.#customer.profile = { ...profile, ...changes };
    const isNews = Object.entries(changes).some(
      ([name, value]) => profile[name as keyof PushProfile] !== value,
    );
    if (isNews) this.#post?.plan();
  }

  flush(): void {
    this.#post?.flush();
  }
}
