import type { CountryEntry } from '../../backend/config/parseCorridors';
import type { DataMap } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import type { DeviceContactData } from './ContactData';
import { ownNumberContacts, typedNumberSuggestion } from './contactSources';
import { filterContactsBySearch } from './filterContactsBySearch';

export type SectionKind = 'typed' | 'own' | 'recent' | 'device';

export interface ContactSection {
  kind: SectionKind;
  title: string;
  contacts: readonly DeviceContactData[];
}

interface Sources {
  searchText: string;
  /** The signed-in customer's data; nothing when the own numbers are not offered. */
  customer?: DataMap;
  recents: readonly DeviceContactData[];
  deviceContacts: readonly DeviceContactData[];
  countryCode?: string;
  corridors?: readonly CountryEntry[];
}

/** What the search leaves of each source; the typed text itself when it leaves nothing at all. */
export function contactSections(sources: Sources): ContactSection[] {
  const { searchText, customer, recents, deviceContacts, countryCode, corridors } = sources;
  const found = (
    [
      ['own', 'BUY_FORFAIT_AND_DATA.MY_SELF', customer ? ownNumberContacts(customer) : []],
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
  if (found.length || !searchText) return found;
  const typed = typedNumberSuggestion(searchText, countryCode, corridors);
  return [{ kind: 'typed', title: translate('NUMBER_SUGESSTION'), contacts: [typed] }];
}
