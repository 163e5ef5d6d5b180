import { chooseFile } from './chooseFile';
import { type DeviceContact, deviceContact, type LabeledValue } from './DeviceContact';
import { type DeviceVault, isSealed } from './DeviceVault';
import type { JsonStore } from './JsonStore';

const STORED_AS = 'people';
/** Where earlier releases keep them as they are. One may run again, in another tab or taken back by the operator. */
const FORMERLY = 'address-book';

/** What browsers on phones offer; no type library knows it yet. */
interface ContactPicker {
  select(
    properties: readonly ['name', 'tel'],
    options: { multiple: boolean },
  ): Promise<{ name?: string[]; tel?: string[] }[]>;
}

/**
 * The people whom the customer has shared with the app. A browser never opens the address book by itself: the
 * customer picks from it, and what was picked is kept on this device, encrypted.
 */
export class AddressBook {
  /** On a phone that keeps nothing they are known until the app is closed. */
  #unstored: DeviceContact[] | undefined;

  constructor(
    private readonly store: JsonStore,
    private readonly vault: DeviceVault,
    private readonly chooseContacts: () => Promise<DeviceContact[] | undefined> = letCustomerChoose,
  ) {}

  async readContacts(): Promise<DeviceContact[]> {
    if (this.#unstored) return this.#unstored;
    try {
      const stored = await this.store.read(STORED_AS);
      const people = isSealed(stored) ? JSON.parse(await this.vault.unseal(stored)).map(deviceContact) : [];
      const open = await this.store.read(FORMERLY);
      if (!Array.isArray(open)) return people;
      const all = withChosen(people, open);
      // On a full phone they stay as they are until there is room.
      await this.#write(all).catch(() => {});
      return all;
    } catch {
      // Where the browser keeps nothing, nobody is known yet.
      return [];
    }
  }

  /**
   * Only a tap may open the browser's picker: call this first thing in its handler. False when what the customer has
   * chosen holds no number.
   */
  async shareContacts(): Promise<boolean> {
    const chosen = await this.chooseContacts();
    if (!chosen) return true;
    const reachable = chosen.filter(({ phones }) => phones.some(({ value }) => value));
    if (!reachable.length) return false;
    const people = withChosen(await this.readContacts(), reachable);
    try {
      await this.#write(people);
    } catch {
      this.#unstored = people;
    }
    return true;
  }

  async forgetContacts(): Promise<void> {
    this.#unstored = undefined;
    await this.store.remove(STORED_AS);
    await this.store.remove(FORMERLY);
  }

  async #write(people: readonly DeviceContact[]): Promise<void> {
    const sealed = await this.vault.seal(JSON.stringify(people));
    await this.store.update(STORED_AS, () => sealed);
    await this.store.remove(FORMERLY);
  }
}

function withChosen(people: readonly DeviceContact[], chosen: readonly DeviceContact[]): DeviceContact[] {
  const others = people.filter((old) => !chosen.some((contact) => isSamePerson(old, contact)));
  return [...others, ...chosen];
}

/** Two people may share a name, and many entries have none. */
function isSamePerson(one: DeviceContact, other: DeviceContact): boolean {
  if (one.displayName !== other.displayName) return false;
  const numbers = new Set(one.phones.map(lastDigits));
  return other.phones.some((phone) => numbers.has(lastDigits(phone)));
}

/** Enough to know a number by, with or without its country's code. */
function lastDigits({ value = '' }: LabeledValue): string {
  return value.replace(/\D/g, '').slice(-8);
}

export function hasContactPicker(): boolean {
  return contactPicker() !== undefined;
}

function contactPicker(): ContactPicker | undefined {
  return (navigator as { contacts?: ContactPicker }).contacts;
}

/** Nothing when the customer leaves it at that. */
async function letCustomerChoose(): Promise<DeviceContact[] | undefined> {
  const picker = contactPicker();
  if (!picker) return readContactFile(await chooseFile('.vcf,text/vcard'));
  const chosen = await picker.select(['name', 'tel'], { multiple: true });
  if (!chosen.length) return undefined;
  return chosen.map(({ name = [], tel = [] }) => {
    const [displayName = ''] = name;
    const [givenName = '', ...others] = displayName.split(' ');
    return deviceContact({
      displayName,
      givenName,
      familyName: others.at(-1),
      phones: tel.map((value) => ({ value })),
    });
  });
}

async function readContactFile(file: File | undefined): Promise<DeviceContact[] | undefined> {
  if (!file) return undefined;
  const { readVCards } = await import('./readVCards');
  return readVCards(await file.text());
}
