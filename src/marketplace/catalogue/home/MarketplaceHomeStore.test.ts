import { expect, test } from 'vitest';
import { ApiClient } from '../../../backend/ApiClient';
import { ApiError } from '../../../backend/ApiError';
import { Container } from '../../../core/Container';
import { StoreData } from '../../../core/StoreData';
import { UserService } from '../../../session/UserService';
import { fakeBackend } from '../../../testing/fakeBackend';
import { signedInStore } from '../../../testing/signedInStore';
import { MarketplaceHomeStore } from './MarketplaceHomeStore';

const ALL = '/market/super-categories/all';

test('a link leads to its department even after a failure, unless the customer has chosen another', async () => {
  const backend = fakeBackend({ [ALL]: new ApiError('Pas de réponse', 0) });
  const storeData = await signedInStore();
  const container = new Container()
    .bind(ApiClient, () => backend.api)
    .bind(StoreData, () => storeData)
    .bind(UserService, () => new UserService(storeData));
  const home = new MarketplaceHomeStore(container, 'mode');
  await home.start();
  expect(home.selectedId.value).toBe(0);
  backend.answers[ALL] = [
    { id: 1, label: 'Maison', type: 'PHYSICAL' },
    { id: 2, label: 'Mode', type: 'PHYSICAL' },
  ];
  await home.refresh();
  expect(home.selectedId.value).toBe(2);
  home.select(home.superCategories.value![0]!);
  await home.refresh();
  expect(home.selectedId.value).toBe(1);
});
