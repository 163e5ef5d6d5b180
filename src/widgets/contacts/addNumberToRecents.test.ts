/*
 * Checks under which name and number a paid beneficiary is handed to the favourites, and that a
 * failure there doesn't reach the caller. A fresh store, signed in as 71000001, an empty address
 * book and mocked favourites are bound before each test, so names can come just from the
 * favourites, the call or the number itself.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { AddressBook } from '../../platform/AddressBook';
import { DeviceVault } from '../../platform/DeviceVault';
import { MemoryJsonStore } from '../../platform/JsonStore';
import { FavoritesRepository } from '../favorites/FavoritesRepository';
import { addNumberToRecents } from './addNumberToRecents';

const addFavorite = vi.fn();
/**
 * The first has a name that must win over the one passed in; the second has an empty one, which
 * must give way to it.
 */
const readLocalFavorites = () => [
  { key: 'K', value: '71000003', name: 'Maman', extra: null },
  { key: 'K', value: '71000004', name: '', extra: null },
];
const ghana = { initial: '233', countryName: 'Ghana', country: 'gh', key: 'GHTRANS', currencies: ['GHS'] };

beforeEach(async () => {
  addFavorite.mockReset().mockResolvedValue(undefined);
  const storeData = new StoreData(new MemoryJsonStore(), new DeviceVault());
  await storeData.keepForCustomer({ msisdn: '71000001' });
  container
    .bind(StoreData, () => storeData)
    .bind(AddressBook, () => ({ readContacts: async () => [] }) as unknown as AddressBook)
    .bind(FavoritesRepository, () => ({ addFavorite, readLocalFavorites }) as unknown as FavoritesRepository);
});

test('a beneficiary is kept under the name that the customer gave, with a number that works from the list', async () => {
  await addNumberToRecents('K', { msisdn: '71000001', name: 'Me' });
  await addNumberToRecents('K', { msisdn: '71000002', name: '' });
  await addNumberToRecents('K', { msisdn: '71000003', name: 'Lesedi Tau' });
  await addNumberToRecents('K', { msisdn: '71000004', name: 'Kabo' });
  await addNumberToRecents('K', { msisdn: '201234567', name: 'Ama' }, ghana);
  // Five calls leave four favourites, since the customer's own number is skipped. 71000002 has no
  // name anywhere and is called by its number, and the Ghanaian number gets its code in front.
  expect(addFavorite.mock.calls.map(([{ value, name, extra }]) => [value, name, extra.country])).toEqual([
    ['71000002', '71000002', 'bw'],
    ['71000003', 'Maman', 'bw'],
    ['71000004', 'Kabo', 'bw'],
    ['+233201234567', 'Ama', 'gh'],
  ]);
});

test('a failure stays here: the money has gone', async () => {
  // The mock rejects, yet the promise must resolve, or a finished payment would look failed.
  addFavorite.mockRejectedValue(new Error('offline'));
  await expect(addNumberToRecents('K', { msisdn: '71000002', name: 'T' })).resolves.toBeUndefined();
});
