/*
 * Finds out which people of the address book can still be invited and publishes them in the
 * contacts signal. Both entrances, a visit and a tap to share, hand #show a way to read people; it
 * asks the back end about them and filters by its answer. The people read are kept in the live
 * state between visits, the answer is not.
 */
import { signal } from '@preact/signals';
import type { ApiClient } from '../../backend/ApiClient';
import { debugLog } from '../../core/debugLog';
import type { LiveStateMap } from '../../core/LiveStateMap';
import type { AddressBook } from '../../platform/AddressBook';
import type { DeviceContactData } from './ContactData';
import { shareContacts } from './shareContacts';
import { beneficiaryNumberPattern, sponsorContactsFrom } from './sponsorContacts';

const CHECK_PATH = '/sponsoring/check-client';

/** The people of the address book whom the operator still lets the customer invite. */
export class SponsorContactList {
  readonly contacts = signal<readonly DeviceContactData[]>([]);
  readonly loading = signal(false);

  constructor(
    private readonly api: ApiClient,
    private readonly addressBook: AddressBook,
    private readonly liveState: LiveStateMap,
  ) {}

  /** Asks anew at each visit, about the people who were read at the first. */
  async loadSponsoringContacts(): Promise<void> {
    // An empty kept list counts as none, so the address book is read again.
    const kept = this.liveState.getLiveValue<readonly DeviceContactData[]>(this.#keptAs);
    await this.#show(async () =>
      kept?.length ? kept : sponsorContactsFrom(await this.addressBook.readContacts()),
    );
  }

  /** Lets the customer share contacts first. Only a tap may call it. */
  async shareContacts(): Promise<void> {
    // Sharing starts before the first await, while the tap still counts for the browser; a
    // rejection is awaited inside #show and ends in the log.
    const shared = shareContacts(this.addressBook);
    await this.#show(async () => sponsorContactsFrom(await shared));
  }

  get #keptAs(): string {
    // Another number pattern gives another key, so people sifted by the old one aren't reused.
    return `contact${beneficiaryNumberPattern()}`;
  }

  async #show(read: () => Promise<readonly DeviceContactData[]>): Promise<void> {
    this.loading.value = true;
    try {
      const people = await read();
      // Leaves the list shown before as it was; finally still ends the loading.
      if (!people.length) return;
      const open = readIdentifiers(await this.api.postJson(CHECK_PATH, people.map(toCheckEntry)));
      this.contacts.value = people.filter(({ identifier }) => open.has(identifier));
      // Keeps all the people asked about, not just the open ones, and only after a check that
      // succeeded.
      this.liveState.setLiveValue(this.#keptAs, people);
    } catch (error) {
      debugLog('Nobody could be checked for an invitation', error);
    } finally {
      this.loading.value = false;
    }
  }
}

function toCheckEntry({ identifier, displayName, phoneNumbers }: DeviceContactData) {
  return { contactId: identifier, displayName, phoneNumbers: phoneNumbers.map(({ value }) => ({ value })) };
}

function readIdentifiers(answer: unknown): Set<unknown> {
  if (!Array.isArray(answer)) throw new Error('Invitations come as a list');
  return new Set(answer.map((each: { contactId?: unknown } | null) => each?.contactId));
}
