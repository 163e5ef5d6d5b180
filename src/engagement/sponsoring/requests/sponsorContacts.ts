import { nationalNumber } from '../../../core/values/phoneNumber';
import type { DeviceContact } from '../../../platform/DeviceContact';
import { contactData, type DeviceContactData } from '../../../widgets/contacts/ContactData';
import { corridorForNumber, corridorList } from '../../../widgets/contacts/corridors';
import { byName, initialsOfContact, keepFittingNumbers } from '../../../widgets/contacts/deviceContacts';

const MALI_NUMBER = '(^((0+|\\+)223)?([78569][0-9]{7})$)';

/** Which numbers may be sponsored: those of Mali, and those dialled into a country that money can be sent to. */
export function beneficiaryNumberPattern(): string {
  const codes = corridorList().flatMap(({ initial }) => (initial === '223' ? [] : [`^(0+|\\+)${initial}`]));
  return `${MALI_NUMBER}|${codes.join('|')}`;
}

/** The people of the address book who may be sponsored, by name, with their numbers as they are dialled at home. */
export function sponsorContactsFrom(contacts: readonly DeviceContact[]): DeviceContactData[] {
  return keepFittingNumbers(contacts, beneficiaryNumberPattern())
    .map((contact) => {
      const { initial, country } = corridorForNumber(contact.firstNumber, corridorList());
      return contactData({
        identifier: contact.identifier,
        msisdn: nationalNumber(contact.firstNumber),
        name: contact.displayName || contact.firstNumber,
        phoneNumbers: contact.phones.map(({ label, value = '' }) => ({
          label,
          value: nationalNumber(value),
        })),
        initials: initialsOfContact(contact),
        initial,
        country,
      });
    })
    .sort(byName);
}
