import { beforeEach, expect, test, vi } from 'vitest';
import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { AddressBook } from '../../platform/AddressBook';
import { DeviceVault } from '../../platform/DeviceVault';
import { MemoryJsonStore } from '../../platform/JsonStore';
import { FavoritesRepository } from '../favorites/FavoritesRepository';
import { addNumberToRecents } from './addNumberToRecents';

const addFavorite = vi.fn();
const ghana = { initial: '233', countryName: 'Ghana', country: 'gh', key: 'GHTRANS', currencies: ['GHS'] };

beforeEach(async () => {
  addFavorite.mockReset().mockResolvedValue(undefined);
  const storeData = new StoreData(new MemoryJsonStore(), new DeviceVault());
  await storeData.keepForCustomer({ msisdn: '71000001' });
  container
    .bind(StoreData, () => storeData)
    .bind(AddressBook, () => ({ readContacts: async () => [] }) as unknown as AddressBook)
    .bind(FavoritesRepository, () => ({ addFavorite }) as unknown as FavoritesRepository);
});

test('a beneficiary is kept with a number that works from the list, and the customer is none', async () => {
  await addNumberToRecents('K', { msisdn: '71000001', name: 'Me' });
  await addNumberToRecents('K', { msisdn: '71000002', name: '' });
  await addNumberToRecents('K', { msisdn: '201234567', name: 'Ama' }, ghana);
  expect(addFavorite.mock.calls.map(([{ value, name, extra }]) => [value, name, extra.country])).toEqual([
    ['71000002', '71000002', 'bw'],
    ['+233201234567', 'Ama', 'gh'],
  ]);
});

test('a failure stays here: the money has gone', async () => {
  addFavorite.mockRejectedValue(new Error('offline'));
  await expect(addNumberToRecents('K', { msisdn: '71000002', name: 'T' })).resolves.toBeUndefined();
});
