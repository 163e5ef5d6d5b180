import { expect, onTestFinished, test, vi } from 'vitest';
import { ApiClient } from '../../../backend/ApiClient';
import { ApiError } from '../../../backend/ApiError';
import { Container } from '../../../core/Container';
import { StoreData } from '../../../core/StoreData';
import { UserService } from '../../../session/UserService';
import { fakeBackend } from '../../../testing/fakeBackend';
import { lateAnswer } from '../../../testing/lateAnswer';
import { signedInStore } from '../../../testing/signedInStore';
import { MarketplaceClient } from '../MarketplaceClient';
import { MarketplaceHomeStore } from './MarketplaceHomeStore';

const ALL = '/market/super-categories/all';

async function openShop(answer: unknown) {
  const backend = fakeBackend({ [ALL]: answer });
  const storeData = await signedInStore();
  const container = new Container()
    .bind(ApiClient, () => backend.api)
    .bind(StoreData, () => storeData)
    .bind(UserService, () => new UserService(storeData));
  return { backend, container, home: new MarketplaceHomeStore(container, 'mode') };
}

test('a link to a department opens the shop although nobody says which there are, and leads there once somebody does', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const departments = lateAnswer<object>();
  const { home } = await openShop(() => departments.answer);
  const opening = home.start();
  await vi.advanceTimersByTimeAsync(5000);
  await opening;
  expect(home.selectedId.value).toBe(0);
  departments.send([{ id: 2, label: 'Mode', type: 'PHYSICAL' }]);
  await vi.advanceTimersByTimeAsync(0);
  expect(home.selectedId.value).toBe(2);
});

test('a link leads to its department even after a failure, unless the customer has chosen another', async () => {
  const { backend, home } = await openShop(new ApiError('Pas de réponse', 0));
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

test('whoever has begun to deliver for the shop is known as an agent from the next visit on', async () => {
  const { backend, container, home } = await openShop([]);
  const client = container.get(MarketplaceClient);
  const login = '/market/client-market-place/login';
  backend.answers[login] = { id: 42 };
  await client.check();
  expect(client.profile).toBeUndefined();
  backend.answers[login] = { id: 42, profile: 'LIVREUR' };
  await home.start();
  await expect.poll(() => client.profile).toBe('LIVREUR');
});
