import { effect } from '@preact/signals';
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { ApiClient } from '../../../backend/ApiClient';
import { ApiError } from '../../../backend/ApiError';
import { Container } from '../../../core/Container';
import { StoreData } from '../../../core/StoreData';
import { UserService } from '../../../session/UserService';
import { fakeBackend } from '../../../testing/fakeBackend';
import { lateAnswer } from '../../../testing/lateAnswer';
import { signedInStore } from '../../../testing/signedInStore';
import { FavoriteProducts } from '../favorites/FavoriteProducts';
import type { PhysicalShop } from '../products/PhysicalShop';
import { ProductStore } from './ProductStore';

vi.mock('../../../widgets/toasts/showSuccessToast');
vi.mock('../../../widgets/toasts/showWarningToast');
vi.mock('../../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));

const FILTER = '/market/products/do-filter-product';
const shirt = (id: number, more = {}) => ({ id, name: 'Shirt', price: id, category: { id: 21 }, ...more });

let container: Container;
let backend: ReturnType<typeof fakeBackend>;

beforeEach(async () => {
  backend = fakeBackend({
    '/market/products/product/1': shirt(1),
    '/market/products/features/1': [{ id: 1, label: 'Taille', items: 'S|M' }],
    '/market/products/getFavorite': [shirt(2)],
    '/market/client-card': [],
    '/market/products/getStock/1': 0,
    [FILTER]: [],
  });
  const storeData = await signedInStore();
  container = new Container()
    .bind(ApiClient, () => backend.api)
    .bind(StoreData, () => storeData)
    .bind(UserService, () => new UserService(storeData));
});

async function open(id: string): Promise<ProductStore> {
  const store = new ProductStore(container, { params: { id }, query: {} });
  await store.start();
  return store;
}

test('a page that has only its address finds its product; an id that is none asks nobody', async () => {
  const store = await open('1');
  expect(store.product.value).toMatchObject({ name: 'Shirt', categoryId: 21 });
  expect(store.features.value).toEqual([{ label: 'Taille', values: ['S', 'M'] }]);
  expect(store.isPriceOpen.value).toBe(true);
  backend.calls.length = 0;
  const lost = await open('1/../../sva');
  expect([lost.product.value, lost.canAdd.value, backend.calls]).toEqual([undefined, false, []]);
});

test('of several choices the last one’s answer counts, and until it is here nothing can be bought', async () => {
  const store = await open('1');
  const [first, second] = [lateAnswer<object[]>(), lateAnswer<object[]>()];
  const answers = [first.answer, second.answer];
  backend.answers[FILTER] = () => answers.shift();
  void store.choose('Taille', 'S');
  void store.choose('Couleur', '#ff6600');
  expect([store.canAdd.value, store.isPriceOpen.value]).toEqual([false, true]);
  second.send([shirt(2)]);
  first.send([shirt(3)]);
  await vi.waitFor(() => expect(store.product.value?.id).toBe(2));
  expect([store.canAdd.value, store.isPriceOpen.value]).toEqual([true, false]);
  expect(backend.calls.findLast(({ path }) => path === FILTER)?.body).toMatchObject({
    features: [
      { label: 'Taille', value: 'S' },
      { label: 'Couleur', value: '#ff6600' },
    ],
  });
  // The heart follows the product that is shown.
  expect(container.get(FavoriteProducts).has(store.product.value as PhysicalShop)).toBe(true);
});

test.each([
  ['there is none', []],
  ['there are only other things', [shirt(4, { name: 'Blouse' })]],
  ['the connection is lost', new ApiError('Pas de réponse', 0)],
])('where %s with the chosen features, the product stays and can’t be bought', async (_case, answer) => {
  const store = await open('1');
  backend.answers[FILTER] = answer;
  await store.choose('Taille', 'M');
  expect([store.product.value?.id, store.canAdd.value]).toEqual([1, false]);
});

test('a size that there is never counts as missing, not even for a moment', async () => {
  const store = await open('1');
  const seen: unknown[] = [];
  effect(() => void seen.push(store.others.value));
  backend.answers[FILTER] = [shirt(6)];
  await store.choose('Taille', 'M');
  expect([store.product.value?.id, ...new Set(seen)]).toEqual([6, undefined]);
});

test('a size leads to the same shirt in the same colour; to another thing only those who want it', async () => {
  const store = await open('1');
  const blouse = shirt(4, { name: 'Blouse' });
  backend.answers[FILTER] = [blouse, shirt(5, { image: 'green' }), shirt(6)];
  await store.choose('Taille', 'M');
  expect(store.product.value?.id).toBe(6);
  backend.answers[FILTER] = [blouse];
  await store.choose('Taille', 'S');
  await store.changeTo(store.others.value![0]!);
  expect([store.product.value?.id, store.canAdd.value, store.others.value]).toEqual([4, true, undefined]);
});

test('a size is found however many other things have it', async () => {
  const store = await open('1');
  const others = Array.from({ length: 50 }, (_, place) => shirt(100 + place, { name: 'Blouse' }));
  const pages = [others, [shirt(6)]];
  backend.answers[FILTER] = () => pages.shift() ?? [];
  await store.choose('Taille', 'M');
  expect([store.product.value?.id, store.canAdd.value]).toEqual([6, true]);
  const asked = backend.calls.filter(({ path }) => path === FILTER).map(({ body }) => body);
  expect(asked).toMatchObject([{ page: 0 }, { page: 1 }]);
});

test('whoever taps the same size again after a failure goes on where the search has ended', async () => {
  const store = await open('1');
  const others = (from: number) =>
    Array.from({ length: 50 }, (_, place) => shirt(from + place, { name: 'Blouse' }));
  const pages = [others(100), new ApiError('Pas de réponse', 0), others(200), [shirt(6)]];
  backend.answers[FILTER] = async () => {
    const page = pages.shift();
    if (page instanceof Error) throw page;
    return page;
  };
  await store.choose('Taille', 'M');
  expect(store.canAdd.value).toBe(false);
  await store.choose('Taille', 'M');
  expect([store.product.value?.id, store.canAdd.value]).toEqual([6, true]);
  const asked = backend.calls.filter(({ path }) => path === FILTER).map(({ body }) => body);
  expect(asked).toMatchObject([{ page: 0 }, { page: 1 }, { page: 1 }, { page: 2 }]);
});

test.each([
  ['no list', null],
  ['an empty answer', ''],
  ['a refusal', new ApiError('Aucune caractéristique', 404)],
  ['a feature without values', [{ id: 1, label: 'Couleur', items: null }]],
  ['nobody can tell now', new ApiError('Panne', 500)],
])('what comes in one kind only goes straight into the cart: %s', async (_case, features) => {
  backend.answers['/market/products/features/1'] = features;
  backend.answers['/market/products/getStock/1'] = 5;
  const store = await open('1');
  await store.addToCart();
  expect(backend.calls.some(({ path }) => path === '/market/client-card/add')).toBe(true);
});

test('the lists beside the product come after its details, but one does not wait for ever for the other', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  backend.answers['/market/products/product/1'] = shirt(1, { superCategoryId: 2 });
  backend.answers['/market/products/promo/super-category/2'] = () => new Promise(() => {});
  backend.answers['/market/products/newBrand/super-category/2'] = [shirt(3)];
  const features = lateAnswer();
  backend.answers['/market/products/features/1'] = () => features.answer;
  const store = new ProductStore(container, { params: { id: '1' }, query: {} });
  void store.start();
  const { opened } = store;
  await vi.advanceTimersByTimeAsync(5000);
  expect(opened.related.value).toEqual([]);
  features.send([]);
  await vi.advanceTimersByTimeAsync(0);
  expect(opened.related.value.map(({ products }) => products.value?.length)).toEqual([undefined, 1]);
});

test('sizes that come late leave the description where it is, and whoever buys meanwhile waits for them', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const features = lateAnswer<object[]>();
  backend.answers['/market/products/features/1'] = () => features.answer;
  const store = new ProductStore(container, { params: { id: '1' }, query: {} });
  void store.start();
  await vi.advanceTimersByTimeAsync(2900);
  expect(store.isTextFirst.value).toBe(false);
  const adding = store.addToCart();
  await vi.advanceTimersByTimeAsync(9000);
  features.send([{ id: 1, label: 'Taille', items: 'S|M' }]);
  await adding;
  expect([store.isTextFirst.value, store.forgotten.value]).toEqual([true, ['Taille']]);
  expect(backend.calls.map(({ path }) => path).filter((path) => /features|card/.test(path))).toHaveLength(1);
});

test('sizes that never come are waited for no longer than a while, and only briefly from then on', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  backend.answers['/market/products/features/1'] = () => new Promise(() => {});
  backend.answers['/market/products/getStock/1'] = 5;
  const opening = open('1');
  await vi.advanceTimersByTimeAsync(15_000);
  const store = await opening;
  expect(store.features.problem).toBe('ERROR_WHILE_OPERATION');
  // The second tap comes while the first one's question is still under way.
  for (const count of [1, 2]) {
    void store.addToCart();
    await vi.advanceTimersByTimeAsync(5000);
    expect(backend.calls.filter(({ path }) => path === '/market/client-card/add')).toHaveLength(count);
  }
});

test('nothing gets into the cart before its size is chosen, nor when it is sold out; another variant does', async () => {
  const store = await open('1');
  await store.addToCart();
  expect([store.forgotten.value, backend.calls.some(({ path }) => path === '/market/client-card')]).toEqual([
    ['Taille'],
    false,
  ]);
  backend.answers[FILTER] = [shirt(1)];
  await store.choose('Taille', 'S');
  await store.addToCart();
  expect(store.canAdd.value).toBe(false);
  backend.answers[FILTER] = [shirt(2)];
  await store.choose('Taille', 'M');
  expect(store.canAdd.value).toBe(true);
});
