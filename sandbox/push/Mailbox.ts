import type { Texts } from '../world/Refusal';
import { ClosedPhones } from './ClosedPhones';

/** What a message opens: more words, and perhaps a link. */
export interface Landing {
  title: Texts;
  body: Texts;
  action?: Texts;
  link?: string;
}

export interface Notice {
  identifier: string;
  title: Texts;
  body: Texts;
  unread: boolean;
  date: number;
  payload: Readonly<Record<string, string>>;
  landing?: Landing;
}

type News = { notice: Notice } | { message: Landing };
type Listener = (news: News) => void;
type NewNotice = Pick<Notice, 'title' | 'body'> & Partial<Notice>;

/** The messages that the operator has pushed to customers, the newest first. */
export class Mailbox {
  #notices = new Map<string, Notice[]>();
  /** Shown over the app once, as soon as it runs. */
  #messages = new Map<string, Landing>();
  readonly closedPhones = new ClosedPhones();
  #listeners = new Map<string, Set<Listener>>();
  #count = 0;

  constructor(private readonly now: () => number) {}

  of(msisdn: string): readonly Notice[] {
    return this.#notices.get(msisdn) ?? [];
  }

  unreadOf(msisdn: string): number {
    return this.of(msisdn).filter(({ unread }) => unread).length;
  }

  push(msisdn: string, notice: NewNotice): void {
    const identifier = String(++this.#count);
    const whole = { identifier, unread: true, date: this.now(), payload: {}, ...notice };
    this.#notices.set(msisdn, [whole, ...this.of(msisdn)]);
    this.#tell(msisdn, { notice: whole });
    this.closedPhones.tell(msisdn, whole);
  }

  showMessage(msisdn: string, message: Landing): void {
    this.#messages.set(msisdn, message);
    this.#tell(msisdn, { message });
  }

  markRead(msisdn: string, identifier: string): void {
    for (const notice of this.of(msisdn)) if (notice.identifier === identifier) notice.unread = false;
  }

  remove(msisdn: string, identifier: string): void {
    const left = this.of(msisdn).filter((notice) => notice.identifier !== identifier);
    this.#notices.set(msisdn, left);
  }

  /** Tells a phone what comes from now on, and the message that waits for it. Returns what ends that. */
  listen(msisdn: string, listener: Listener): () => void {
    const listeners = this.#listeners.get(msisdn) ?? new Set();
    this.#listeners.set(msisdn, listeners.add(listener));
    const message = this.#messages.get(msisdn);
    if (message) this.#tell(msisdn, { message });
    return () => listeners.delete(listener);
  }

  #tell(msisdn: string, news: News): void {
    const listeners = this.#listeners.get(msisdn) ?? new Set();
    if ('message' in news && listeners.size) this.#messages.delete(msisdn);
    for (const listener of listeners) listener(news);
  }
}
