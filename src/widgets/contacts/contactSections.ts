import type { CountryEntry } from '../../backend/config/parseCorridors';
import { translate } from '../../core/translations/translate';
import type { DeviceContactData } from './ContactData';
import { typedNumberSuggestion } from './contactSources';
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
  countryCode?: string;
  corridors?: readonly CountryEntry[];
}

/** What the search leaves of each source; the typed number itself when it leaves nothing at all. */
export function contactSections(sources: Sources): ContactSection[] {
  const { searchText, own, recents, deviceContacts, countryCode, corridors } = sources;
  const found = (
    [
      ['own', 'BUY_FORFAIT_AND_DATA.MY_SELF', own],
      ['recent', 'RECENT_CONTACTS', recents],
      ['device', 'YOUR_CONTACTS', deviceContacts],
    ] as const
  )
    .map(([kind, title, contacts]) => ({
      kind,
      title: translate(title),
      contacts: filterContactsBySearch(contacts, searchText),
    }))
    .filter((section) => section.contacts.length > 0);
  if (found.length || !/\d/.test(searchText)) return found;
  const typed = typedNumberSuggestion(searchText, countryCode, corridors);
  return [{ kind: 'typed', title: translate('NUMBER_SUGESSTION'), contacts: [typed] }];
}
