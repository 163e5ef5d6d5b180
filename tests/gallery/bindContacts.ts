import type { ApiClient } from '../../src/backend/ApiClient';
import { AppConfig } from '../../src/core/AppConfig';
import type { Container } from '../../src/core/Container';
import { StoreData } from '../../src/core/StoreData';
import { AddressBook } from '../../src/platform/AddressBook';
import { BrowserJsonStore } from '../../src/platform/BrowserJsonStore';
import { deviceContact } from '../../src/platform/DeviceContact';
import { DeviceVault } from '../../src/platform/DeviceVault';
import { FavoritesRepository } from '../../src/widgets/favorites/FavoritesRepository';
import { AmountFormatter } from '../../src/widgets/format/AmountFormatter';
import { currentLocaleTag } from '../../src/widgets/format/currentLocaleTag';

const FIRST_NAMES = [
  'Naledi',
  'Thabo',
  'Lesedi',
  'Éric',
  'Amantle',
  'Jean-Paul',
  'Ama',
  'Kabo',
  'Mpho',
  'Élodie',
];
const LAST_NAMES = [
  'Kgosi',
  'Moeti',
  'Tau',
  'Sebina',
  'Phiri',
  'Dube',
  'Mensah',
  'Modise',
  'Dupont',
  'Ntsima',
];

/** A phone with a thousand contacts, and a back end that knows three recent ones. */
export function bindContacts(container: Container): void {
  const recents = [
    ['71000002', 'Thabo Moeti', 'bw'],
    ['71000003', 'Lesedi Tau', 'bw'],
    ['+233201234567', 'Ama Mensah', 'gh'],
  ].map(([value, name, country]) => ({ key: 'K', value, name, extra: { country } }));
  const api = {
    getJson: async () => recents,
    deleteJson: async (path: string) => {
      if (path.endsWith('71000003')) throw new Error('refused');
      return (
        recents.splice(0, recents.length, ...recents.filter(({ value }) => !path.endsWith(`${value}`))) &&
        recents
      );
    },
  };
  container
    .bind(AppConfig, () => new AppConfig({ baseUrl: '', apiUrl: '' }, location.origin))
    .bind(
      AddressBook,
      () => new AddressBook(new BrowserJsonStore(), new DeviceVault(), async () => thousandContacts()),
    )
    .bind(AmountFormatter, (it) => new AmountFormatter(it.get(StoreData), currentLocaleTag))
    .bind(
      FavoritesRepository,
      (it) => new FavoritesRepository(api as unknown as ApiClient, it.get(StoreData)),
    );
}

function thousandContacts() {
  return Array.from({ length: 1000 }, (_, index) => {
    const givenName = FIRST_NAMES[index % 10]!;
    const familyName = `${LAST_NAMES[Math.floor(index / 10) % 10]} ${Math.floor(index / 100) || ''}`.trim();
    const number = `7${String(2000000 + index * 7919).padStart(7, '0')}`;
    const phones = [{ value: `+267 ${number}` }, ...(index % 5 ? [] : [{ value: `+23320${number}` }])];
    return deviceContact({ displayName: `${givenName} ${familyName}`, givenName, familyName, phones });
  });
}
