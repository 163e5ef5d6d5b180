import type { CountryEntry } from '../../../backend/config/parseCorridors';
import { type Fields, isRecord, textsOf } from '../../../core/values/fieldReaders';
import { fromScript, runScriptSafely, toScript } from '../../../script';
import { ownNumbers } from '../../../session/ownNumbers';
import type { DeviceContactData } from '../../../widgets/contacts/ContactData';
import { ContactList } from '../../../widgets/contacts/ContactList';
import { initialsOf } from '../../../widgets/images/ItemIcon';
import { type AttributeType, or, required, script, textValue, value } from '../../format/attributes';
import { kind } from '../../format/kind';
import flow from '../layout/flow.module.css';

const corridors: AttributeType<readonly CountryEntry[] | undefined> = (raw, place) => {
  const given = fromScript(value(raw, place));
  if (given === undefined || given === null) return undefined;
  if (!Array.isArray(given) || !given.every(isRecord))
    throw new TypeError('The corridors are no list of countries');
  return given.map(readCorridor);
};

/** The app's own list of people, which tells the page's script who was picked. */
export const WuruContactPicker = kind(
  {
    favKey: required(textValue),
    pattern: or(textValue, '.*'),
    filter: or(textValue, ''),
    showMine: value,
    initial: textValue,
    corridors,
    onSelect: script,
  },
  ({ favKey, pattern, filter, showMine, initial, corridors, onSelect }, { context }) => (
    <div class={flow.wide}>
      <ContactList
        key={favKey}
        favoritesKey={favKey}
        numberPattern={pattern}
        searchText={filter}
        ownNumbers={showMine === true ? ownNumbers() : []}
        countryCode={initial}
        corridors={corridors}
        onSelect={(contact) => {
          if (onSelect)
            runScriptSafely(onSelect, context, { _selected: toScript(contactForScripts(contact)) });
        }}
      />
    </div>
  ),
);

function readCorridor({ initial, countryName, country, key, code, currencies = [] }: Fields): CountryEntry {
  if (!Array.isArray(currencies)) throw new TypeError('The currencies of a corridor are no list');
  const text = (given: unknown) => String(given ?? '');
  return {
    initial: text(initial),
    countryName: text(countryName),
    country: text(country),
    key: text(key),
    code: text(code ?? country) || undefined,
    currencies: textsOf(currencies),
  };
}

function contactForScripts(contact: DeviceContactData): object {
  const { identifier, msisdn, name, avatar, phoneNumbers, country, countryName, initial, showName } = contact;
  return {
    identifier,
    msisdn,
    name,
    avatar,
    phoneNumbers: phoneNumbers.map(({ label, value }) => ({ label, value })),
    country,
    countryName,
    initials: contact.initials ?? initialsOf(contact),
    initial,
    showName,
  };
}
