import type { LabeledValue } from '../../platform/DeviceContact';

const DEFAULT_AVATAR = 'user-corvane.png';

/** Who gets the money, the credit or the bundle. */
export interface ContactData {
  avatar: string;
  msisdn: string;
  name: string;
  /** The address book's own. */
  identifier?: string;
  displayName?: string;
  initials?: string;
  /** The dialling code of the number's country, such as "267". */
  initial?: string;
  /** Two letters, lower case. */
  country?: string;
  countryName?: string;
  selected: boolean;
  /** Off: a row shows the number alone. */
  showName: boolean;
  data?: unknown;
}

export interface DeviceContactData extends ContactData {
  phoneNumbers: LabeledValue[];
}

/** Fills in what most contacts have in common. */
export function contactData(
  given: Pick<DeviceContactData, 'msisdn' | 'name'> & Partial<DeviceContactData>,
): DeviceContactData {
  return {
    avatar: DEFAULT_AVATAR,
    displayName: given.name,
    selected: false,
    showName: true,
    phoneNumbers: [{ value: given.msisdn }],
    ...given,
  };
}
