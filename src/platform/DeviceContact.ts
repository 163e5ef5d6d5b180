import { straightText } from './straightText';

export interface LabeledValue {
  label?: string;
  value?: string;
}

/** A person in the phone's address book. */
export interface DeviceContact {
  identifier: string;
  displayName: string;
  givenName: string;
  familyName: string;
  phones: LabeledValue[];
}

/** The same name and numbers give the same identifier at each reading. */
export function deviceContact({
  displayName,
  givenName = '',
  familyName = '',
  phones,
}: Omit<DeviceContact, 'identifier' | 'givenName' | 'familyName'> & Partial<DeviceContact>): DeviceContact {
  const identifier = [displayName, ...phones.map((phone) => phone.value)].join(' ').trim();
  return {
    identifier,
    displayName: straightText(displayName),
    givenName: straightText(givenName),
    familyName: straightText(familyName),
    phones,
  };
}
