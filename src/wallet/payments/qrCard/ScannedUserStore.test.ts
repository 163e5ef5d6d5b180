import { expect, test, vi } from 'vitest';
import { container } from '../../../core/Container';
import { AddressBook } from '../../../platform/AddressBook';
import { deviceContact } from '../../../platform/DeviceContact';
import { catalogueWith } from '../../../testing/catalogueWith';
import { ScannedUserStore } from './ScannedUserStore';

test.each([
  ['as the card says', '71000002', '<b>Thabo</b>', '<b>Thabo</b>'],
  ['as the customer calls them', '71000002', 'null', 'Maman'],
  ['nothing when nobody knows the name', '71000003', undefined, 'CONTACT'],
])('a scanned person is called %s', async (_case, msisdn, userName, expected) => {
  const people = [deviceContact({ displayName: 'Maman', phones: [{ value: '71000002' }] })];
  container.bind(AddressBook, () => ({ readContacts: async () => people }) as unknown as AddressBook);
  const user = new ScannedUserStore({ msisdn, userName }, { forCustomer: (items) => [...items] });
  await vi.waitFor(() => expect(user.isLoading.value).toBe(false));
  expect(user.userName.value).toBe(expected);
});

test('services for other classes are not offered', async () => {
  const offered = async (customerClass: string) => {
    const { catalogue } = await catalogueWith({}, { class: customerClass });
    return new ScannedUserStore({ msisdn: '71000002', userName: 'T' }, catalogue).availableServices.map(
      ({ id }) => id,
    );
  };
  expect(await offered('CQL')).toContain('TELCO.SERVICES.P2P');
  expect(await offered('OTHER')).not.toContain('TELCO.SERVICES.P2P');
  expect(await offered('OTHER')).toContain('ZMY.SERVICES.TRANSFERT');
});
