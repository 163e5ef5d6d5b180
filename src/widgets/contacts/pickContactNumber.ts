import type { CountryEntry } from '../../backend/config/parseCorridors';
import { translate } from '../../core/translations/translate';
import { nationalNumber } from '../../core/values/phoneNumber';
import { contactData, type DeviceContactData } from './ContactData';
import { corridorForNumber } from './corridors';
import { storedNumberText } from './numberText';
import { showContactChoiceSheet } from './showContactChoiceSheet';

/** The contact with the number to use, in national form. Asks which one when there are several; nothing when the customer leaves that open. */
export async function pickContactNumber(
  contact: DeviceContactData,
  corridors?: readonly CountryEntry[],
): Promise<DeviceContactData | undefined> {
  const { name, phoneNumbers, initial, initials, country, avatar } = contact;
  const numbers = phoneNumbers.flatMap(({ value }) => (value ? [value] : []));
  const [first, ...others] = numbers;
  if (!first) return undefined;
  const picked = { name, phoneNumbers, initials, avatar };
  if (!others.length) {
    const msisdn = nationalNumber(first, initial || undefined);
    return contactData({ ...picked, msisdn, initial, country });
  }
  const choice = await showContactChoiceSheet(
    numbers.map((number) => ({
      label: storedNumberText(number),
      data: number,
      icon: 'phone',
      owner: contact.displayName,
    })),
    translate('CHOOSE_A_NUMBER'),
  );
  if (!choice) return undefined;
  const corridor = corridorForNumber(choice.data, corridors);
  return contactData({
    ...picked,
    msisdn: nationalNumber(choice.data, corridor.initial),
    initial: corridor.initial,
    country: corridor.country,
    countryName: corridor.countryName,
  });
}
