import { signal } from '@preact/signals';
import type { ApiClient } from '../../../backend/ApiClient';
import { Loaded } from '../../../backend/Loaded';
import type { AddressBook } from '../../../platform/AddressBook';
import type { DeviceContact } from '../../../platform/DeviceContact';
import type { DeviceContactData } from '../../../widgets/contacts/ContactData';
import { shareContacts } from '../../../widgets/contacts/shareContacts';
import { sponsorContactsFrom } from './sponsorContacts';

const CHECK_PATH = '/sponsoring/check-client';

/** The people of the address book whom the operator still lets the customer invite. */
export class SponsorContactList {
  readonly open = new Loaded(() => this.#askAbout(this.#shared));
  /** Contacts are there, and none has a number that could be asked about. */
  readonly hasOnlyOthers = signal(false);
  #shared: Promise<readonly DeviceContact[]> = Promise.resolve([]);

  constructor(
    private readonly api: ApiClient,
    private readonly addressBook: AddressBook,
  ) {}

  async loadSponsoringContacts(): Promise<void> {
    this.#shared = this.addressBook.readContacts();
    await this.open.load();
  }

  /** Lets the customer share contacts first. Only a tap may call it. */
  async shareContacts(): Promise<void> {
    const shared = await shareContacts(this.addressBook);
    this.#shared = Promise.resolve(shared);
    // "Nobody" was said of fewer people: it must not stand in for an answer that doesn't come.
    await (this.open.value?.length ? this.open.load() : this.open.loadAnew());
  }

  async #askAbout(shared: Promise<readonly DeviceContact[]>): Promise<readonly DeviceContactData[]> {
    const contacts = await shared;
    const people = sponsorContactsFrom(contacts);
    this.hasOnlyOthers.value = contacts.length > 0 && !people.length;
    if (!people.length) return [];
    const open = readIdentifiers(await this.api.postJson(CHECK_PATH, people.map(toCheckEntry)));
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
