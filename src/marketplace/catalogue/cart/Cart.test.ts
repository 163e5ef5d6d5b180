import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { ApiError } from '../../../backend/ApiError';
import type { StoreData } from '../../../core/StoreData';
import { pause } from '../../../core/values/pause';
import { UserService } from '../../../session/UserService';
import { fakeBackend } from '../../../testing/fakeBackend';
import { signedInStore } from '../../../testing/signedInStore';
import { showErrorToast } from '../../../widgets/toasts/showErrorToast';
import { showSuccessToast } from '../../../widgets/toasts/showSuccessToast';
import { showWarningToast } from '../../../widgets/toasts/showWarningToast';
import { MarketplaceClient } from '../MarketplaceClient';
import { MarketplaceService } from '../products/MarketplaceService';
import type { PhysicalShop } from '../products/PhysicalShop';
import { Cart } from './Cart';

vi.mock('../../../widgets/toasts/showErrorToast');
vi.mock('../../../widgets/toasts/showSuccessToast');
vi.mock('../../../widgets/toasts/showWarningToast');
vi.mock('../../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));

const CART = '/market/client-card';
const kettle = { id: 7, name: 'Bouilloire', price: 250 };
const offline = new ApiError('Pas de réponse', 0);

let stock = 10;
let lines: object[] = [];
let backend: ReturnType<typeof fakeBackend>;
let cart: Cart;
let storeData: StoreData;

beforeEach(async () => {
  vi.clearAllMocks();
  stock = 10;
  lines = [];
  backend = fakeBackend({
    '/market/client-market-place/login': { id: 42, profile: 'LIVREUR' },
    [CART]: () => lines,
    '/market/products/getStock/7': () => stock,
    [`${CART}/add`]: null,
    [`${CART}/update/1/3`]: 'OK',
  });
  storeData = await signedInStore();
  const client = new MarketplaceClient(backend.api, storeData, new UserService(storeData));
  cart = new Cart(backend.api, storeData, client, new MarketplaceService(backend.api));
});

const sent = () => backend.calls.map(({ path }) => path);
const line = (quantity: number, product: object = kettle) => ({ id: 1, quantity: String(quantity), product });

test('a new product comes in once, one that is there already goes up by one', async () => {
  await cart.add(kettle as PhysicalShop);
  expect(backend.calls.find(({ path }) => path === `${CART}/add`)).toEqual({
    path: `${CART}/add`,
    body: { quantity: '1', productId: '7', msisdn: '71000001' },
    onlyOnce: 'UNTIL_LISTED',
  });
  lines = [line(2)];
  await cart.add(kettle as PhysicalShop);
  expect(sent().at(-2)).toBe(`${CART}/update/1/3`);
  expect(showSuccessToast).toHaveBeenCalledTimes(2);
});

test.each([null, ''])('a first product begins the cart, where there was none to read: %j', async (none) => {
  backend.answers[CART] = none;
  await cart.add(kettle as PhysicalShop);
  expect(sent()).toContain(`${CART}/add`);
});

test('a cart that can’t be read keeps what it shows, and takes nothing in', async () => {
  lines = [line(2)];
  await cart.lines.load();
  backend.answers[CART] = offline;
  expect(await cart.add(kettle as PhysicalShop)).toBe(true);
  expect(showErrorToast).toHaveBeenCalledWith(offline.message);
  expect(cart.cartCounter.value).toBe(2);
  expect(sent()).not.toContain(`${CART}/update/1/3`);
});

test('neither the introduction to the shop nor the stock holds anybody up for long', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const stalled = () => new Promise(() => {});
  backend.answers['/market/client-market-place/login'] = stalled;
  const first = cart.add(kettle as PhysicalShop);
  await vi.advanceTimersByTimeAsync(10_000);
  await first;
  expect(sent()).toContain(`${CART}/add`);
  backend.answers['/market/products/getStock/7'] = stalled;
  const second = cart.add(kettle as PhysicalShop);
  await vi.advanceTimersByTimeAsync(20_000);
  expect(await second).toBe(true);
  expect(showErrorToast).toHaveBeenCalledOnce();
});

test('no more are ordered than there are', async () => {
  lines = [line(2)];
  stock = 3;
  expect(await cart.add(kettle as PhysicalShop)).toBe(false);
  expect(showWarningToast).not.toHaveBeenCalled();
  lines = [line(3)];
  expect(await cart.add(kettle as PhysicalShop)).toBe(false);
  await cart.increment(cart.lines.value![0]!);
  expect(showWarningToast).toHaveBeenCalledTimes(2);
  expect(sent().filter((path) => path.includes('update'))).toHaveLength(1);
});

test('the last one can be tried again after a failure', async () => {
  stock = 1;
  backend.answers[`${CART}/add`] = offline;
  expect(await cart.add(kettle as PhysicalShop)).toBe(true);
  backend.answers[`${CART}/add`] = 'OK';
  expect(await cart.add(kettle as PhysicalShop)).toBe(false);
  expect(showSuccessToast).toHaveBeenCalledOnce();
});

test('what the shop refuses is not called done, and its reason is told', async () => {
  const no = { responseStatus: 'KO', message: 'Vous ne pouvez pas en commander plus.' };
  backend.answers[`${CART}/add`] = no;
  await cart.add(kettle as PhysicalShop);
  lines = [line(2)];
  await cart.lines.load();
  backend.answers[`${CART}/update/1/3`] = no;
  await cart.increment(cart.lines.value![0]!);
  expect(vi.mocked(showErrorToast).mock.calls).toEqual([[no.message], [no.message]]);
  expect(showSuccessToast).not.toHaveBeenCalled();
});

test('a sentence is no yes: the cart tells whether the product got in', async () => {
  backend.answers[`${CART}/add`] = { message: 'Service indisponible' };
  await cart.add(kettle as PhysicalShop);
  expect(vi.mocked(showErrorToast).mock.calls).toEqual([['CORVANE_ANSWER']]);
  expect(showSuccessToast).not.toHaveBeenCalled();
  expect(cart.cartCounter.value).toBe(0);
});

test('after a yes a cart that can’t be read is not taken for an empty one', async () => {
  await cart.lines.load();
  backend.answers[`${CART}/add`] = () => {
    backend.answers[CART] = offline;
    return { responseStatus: 'OK' };
  };
  await cart.add(kettle as PhysicalShop);
  await vi.waitFor(() => expect(cart.lines.problem).toBe(offline.message));
  expect(cart.isBehind.value).toBe(true);
});

test('a yes counts before the list comes, and once', async () => {
  let giveList = () => {};
  backend.answers[`${CART}/add`] = () => {
    backend.answers[CART] = () =>
      new Promise((resolve) => {
        giveList = () => resolve([line(1)]);
      });
    return { responseStatus: 'OK' };
  };
  await cart.add(kettle as PhysicalShop);
  expect([cart.cartCounter.value, cart.isBehind.value]).toEqual([1, true]);
  await vi.waitFor(() => expect(cart.lines.isLoading).toBe(true));
  await pause(0);
  giveList();
  await vi.waitFor(() => expect(cart.isBehind.value).toBe(false));
  expect(cart.cartCounter.value).toBe(1);
});

test('what has got into the cart, or out of it, is done, though the answer was lost', async () => {
  const loseAnswer = (left: object[]) => () => {
    lines = left;
    throw offline;
  };
  backend.answers[`${CART}/add`] = loseAnswer([line(2)]);
  backend.answers[`${CART}/update/1/3`] = loseAnswer([line(3)]);
  backend.answers[`${CART}/delete/1`] = loseAnswer([]);
  await cart.add(kettle as PhysicalShop);
  await cart.increment(cart.lines.value![0]!);
  expect(cart.cartCounter.value).toBe(3);
  await cart.remove(cart.lines.value![0]!);
  expect(showSuccessToast).toHaveBeenCalledTimes(2);
  expect(showErrorToast).not.toHaveBeenCalled();
});

test.each([
  ['can’t be read', () => Promise.reject(offline), 0],
  ['comes late', () => pause(6000).then(() => [line(1)]), 1],
])('whoever tries again after a lost answer orders one, not two: the cart %s', async (_, readCart, shown) => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  backend.answers[`${CART}/add`] = () => {
    backend.answers[CART] = readCart;
    throw offline;
  };
  void cart.add(kettle as PhysicalShop);
  await vi.advanceTimersByTimeAsync(7000);
  expect([cart.cartCounter.value, vi.mocked(showErrorToast).mock.calls.length]).toEqual([shown, 1]);
  backend.answers[CART] = [line(1)];
  await cart.add(kettle as PhysicalShop);
  expect(showSuccessToast).toHaveBeenCalledOnce();
  expect(sent().filter((path) => /add|update/.test(path))).toEqual([`${CART}/add`]);
  await cart.add(kettle as PhysicalShop);
  expect(sent()).toContain(`${CART}/update/1/2`);
});

test('a change without an answer is no success, and the total is that of the cart as it is', async () => {
  lines = [line(2)];
  await cart.lines.load();
  backend.answers[`${CART}/update/1/3`] = null;
  await cart.increment(cart.lines.value![0]!);
  expect(showErrorToast).toHaveBeenCalledOnce();
  expect(showSuccessToast).not.toHaveBeenCalled();
  expect(cart.total.value).toBe(500);
});

test('an offer counts with its own price; a product without any leaves the total open', async () => {
  lines = [line(2, { ...kettle, promo: true, promoprice: 199.9 }), line(1, { id: 8, price: 0.2 })];
  await cart.lines.load();
  expect([cart.total.value, cart.cartCounter.value]).toEqual([400, 3]);
  for (const unpriced of [
    { id: 9, promo: true },
    { id: 9, price: '12' },
  ]) {
    lines = [line(2), line(1, unpriced)];
    await cart.lines.load();
    expect([cart.total.value, cart.cartCounter.value]).toEqual([undefined, 3]);
  }
});

test('the next customer is introduced anew, and finds nobody else’s cart', async () => {
  lines = [line(2)];
  await cart.lines.load();
  await cart.lines.load();
  expect(sent().filter((path) => path.endsWith('/login'))).toHaveLength(1);
  await storeData.changeLine('71000002');
  expect(cart.cartCounter.value).toBe(0);
  await cart.lines.load();
  expect(sent().filter((path) => path.endsWith('/login'))).toHaveLength(2);
});
