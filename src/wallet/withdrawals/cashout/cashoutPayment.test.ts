import { expect, test } from 'vitest';
import { container } from '../../../core/Container';
import { fakeBackend } from '../../../testing/fakeBackend';
import { moneyPayer } from '../../../testing/moneyPayer';
import { signedInStore } from '../../../testing/signedInStore';
import { FavoritesRepository } from '../../../widgets/favorites/FavoritesRepository';
import { cashoutPayment, KNOWN_AGENTS } from './cashoutPayment';

test('an agent who is kept already keeps the name that the customer has chosen', async () => {
  const kept = { key: KNOWN_AGENTS, value: '12-34-56', name: 'Kiosque du marché' };
  const storeData = await signedInStore({ FAVS: { SERVICE: { CASHOUT: [kept] } } });
  container.bind(FavoritesRepository, () => new FavoritesRepository(fakeBackend({}).api, storeData));
  const offersToKeep = (code: string) =>
    cashoutPayment({ payee: { code }, amount: 100, fee: 2 }).order(moneyPayer).done;
  expect(offersToKeep('123456')).toMatchObject({ addAsFavorite: false });
  expect(offersToKeep('654321')).toMatchObject({ addAsFavorite: true });
});
