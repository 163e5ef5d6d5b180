/*
 * Builds the titled sections of a contact picker from the customer's lines, the recent contacts
 * and the address book. Repetitions are dropped first, then the search filters each source, and
 * sections left empty disappear. If none remains and the search holds a digit, what was typed
 * becomes the single entry.
 */
import type { CountryEntry } from '../../backend/config/parseCorridors';
import { translate } from '../../core/translations/translate';
import type { DeviceContactData } from './ContactData';
import { isSameNumber, typedNumberSuggestion } from './contactSources';
import { filterContactsBySearch } from './filterContactsBySearch';

type SectionKind = 'typed' | 'own' | 'recent' | 'device';

interface ContactSection {
  kind: SectionKind;
  title: string;
  contacts: readonly DeviceContactData[];
}

interface Sources {
  searchText: string;
  /** The customer's own lines. */
  own: readonly DeviceContactData[];
  recents: readonly DeviceContactData[];
  deviceContacts: readonly DeviceContactData[];
  /**
   * The calling code of the chosen country, as "233"; it matters just for a typed number that
   * names no country itself.
   */
  countryCode?: string;
  corridors?: readonly CountryEntry[];
}

/** What the search leaves of each source, nobody twice; the typed number itself when it leaves nothing at all. */
export function contactSections(sources: Sources): ContactSection[] {
  const { searchText, own, recents, deviceContacts, countryCode, corridors } = sources;
  // Recents go by number alone, whatever their name, unlike the people of the address book below.
  const isOwn = (contact: DeviceContactData) => own.some((line) => isSameNumber(line, contact));
  /** With a further number, or by another name, somebody is still looked for. */
  const isShownAbove = ({ msisdn, name, phoneNumbers }: DeviceContactData) =>
    phoneNumbers.length === 1 && own.some((line) => line.name === name && isSameNumber(line, { msisdn }));
  // The order here is the order of the sections returned.
  const found = (
    [
      ['own', 'CONTACT_WRAPPER.MY_LINES', own],
      ['recent', 'RECENT_CONTACTS', recents.filter((contact) => !isOwn(contact))],
      ['device', 'YOUR_CONTACTS', deviceContacts.filter((contact) => !isShownAbove(contact))],
    ] as const
  )
    .map(([kind, title, contacts]) => ({
      kind,
      title: translate(title),
      contacts: filterContactsBySearch(contacts, searchText),
    }))
    .filter((section) => section.contacts.length > 0);
  // A search such as "Ama" that finds nobody gives an empty list, as it can't be dialled.
  if (found.length || !/\d/.test(searchText)) return found;
  const typed = typedNumberSuggestion(searchText, countryCode, corridors);
  return [{ kind: 'typed', title: translate('NUMBER_SUGESSTION'), contacts: [typed] }];
}
