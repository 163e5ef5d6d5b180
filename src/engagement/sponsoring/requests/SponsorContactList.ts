import type { ApiClient } from '../../../backend/ApiClient';
import { Loaded } from '../../../backend/Loaded';
import type { LiveStateMap } from '../../../core/LiveStateMap';
import type { AddressBook } from '../../../platform/AddressBook';
import type { DeviceContactData } from '../../../widgets/contacts/ContactData';
import { shareContacts } from '../../../widgets/contacts/shareContacts';
import { beneficiaryNumberPattern, sponsorContactsFrom } from './sponsorContacts';

const CHECK_PATH = '/sponsoring/check-client';

/** The people of the address book whom the operator still lets the customer invite. */
export class SponsorContactList {
  /** Those of the address book whom the back end lets be invited. */
  readonly open = new Loaded(() => this.#ask());
  /** Whom to ask about. */
  #read: () => Promise<readonly DeviceContactData[]> = async () => [];

  constructor(
    private readonly api: ApiClient,
    private readonly addressBook: AddressBook,
    private readonly liveState: LiveStateMap,
  ) {}

  /** Asks anew at each visit, about the people who were read at the first. */
  async loadSponsoringContacts(): Promise<void> {
    const kept = this.liveState.getLiveValue<readonly DeviceContactData[]>(this.#keptAs);
    this.#read = async () =>
      kept?.length ? kept : sponsorContactsFrom(await this.addressBook.readContacts());
    await this.open.load();
  }

  /** Lets the customer share contacts first. Only a tap may call it. */
  async shareContacts(): Promise<void> {
    const shared = shareContacts(this.addressBook);
    this.#read = async () => sponsorContactsFrom(await shared);
    await this.open.load();
  }

  get #keptAs(): string {
    return `contact${beneficiaryNumberPattern()}`;
  }

  async #ask(): Promise<readonly DeviceContactData[]> {
    const people = await this.#read();
    // Nothing was shared: what is shown stays.
    if (!people.length) return this.open.value ?? [];
    const open = readIdentifiers(await this.api.postJson(CHECK_PATH, people.map(toCheckEntry)));
    this.liveState.setLiveValue(this.#keptAs, people);
    return people.filter(({ identifier }) => open.has(identifier));
  }
}

function toCheckEntry({ identifier, displayName, phoneNumbers }: DeviceContactData) {
  return { contactId: identifier, displayName, phoneNumbers: phoneNumbers.map(({ value }) => ({ value })) };
}

function readIdentifiers(answer: unknown): Set<unknown> {
  if (!Array.isArray(answer)) throw new Error('Invitations come as a list');
  return new Set(answer.map((each: { contactId?: unknown } | null) => each?.contactId));
}
