import { beforeEach, describe, expect, it, vi } from 'vitest';
import { ApiClient } from '../../../backend/ApiClient';
import { ApiError } from '../../../backend/ApiError';
import { Container } from '../../../core/Container';
import { StoreData } from '../../../core/StoreData';
import { pause } from '../../../core/values/pause';
import type { Payment } from '../../../payment/Payment';
import { pay } from '../../../payment/pay';
import { UserService } from '../../../session/UserService';
import { fakeBackend } from '../../../testing/fakeBackend';
import { moneyPayer } from '../../../testing/moneyPayer';
import { signedInStore } from '../../../testing/signedInStore';
import { showErrorToast } from '../../../widgets/toasts/showErrorToast';
import { showWarningToast } from '../../../widgets/toasts/showWarningToast';
import { PlaceSearch } from '../places/PlaceSearch';
import { showAddressPicker } from '../places/showAddressPicker';
import { CheckoutStore } from './CheckoutStore';

vi.mock('../../../payment/pay', () => ({ pay: vi.fn(async () => 'sent') }));
vi.mock('../../../widgets/format/formatMoney', () => ({ formatMoney: String }));
vi.mock('../../../widgets/toasts/showErrorToast');
vi.mock('../../../widgets/toasts/showWarningToast');
vi.mock('../../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));
vi.mock('../places/showAddressPicker');

const FEES = '/market/card/calculate-fees';
const LOGIN = '/market/client-market-place/login';
const home = { id: 1, address: 'Maison', latitude: -24.5, longitude: 25 };
const shop = { id: 9, name: 'Corvane Maun', ville: 'Maun', adresse: 'Old Mall' };

const find = vi.fn();
let backend: ReturnType<typeof fakeBackend>;
let store: CheckoutStore;

beforeEach(async () => {
  vi.clearAllMocks();
  backend = fakeBackend({
    [LOGIN]: { id: 42 },
    '/market/client-card': [
      { id: 1, quantity: '3', card: { id: 5 }, product: { id: 7, price: 100, promo: true, promoprice: 80 } },
    ],
    '/market/client-address': [home],
    '/market/client-msisdn': [{ id: 1, msisdn: '71-00-00-03', type: '' }],
    '/market/orders/allCollectPoint': [shop, { ...shop, id: 10, ville: 'Kasane' }],
    [FEES]: { responseStatus: 'OK', data: { totalDeliveryAmount: 15 } },
  });
  const storeData = await signedInStore();
  const container = new Container()
    .bind(ApiClient, () => backend.api)
    .bind(StoreData, () => storeData)
    .bind(PlaceSearch, () => ({ find }) as unknown as PlaceSearch)
    .bind(UserService, () => new UserService(storeData));
  vi.mocked(showAddressPicker).mockResolvedValue({ address: '3 Mill Road', at: { lat: -24.9, lng: 25.9 } });
  store = new CheckoutStore(container, () => {});
  await Promise.all([
    store.place.book.entries.load(),
    store.contact.book.entries.load(),
    store.collectPoint.points.load(),
  ]);
  store.place.saved.value = store.place.book.entries.value![0];
});

const orders = () => vi.mocked(pay).mock.calls.map(([payment]) => payment);
const lastBody = (payer = moneyPayer) => (orders().at(-1) as Payment).order(payer).body;

describe('what is sent', () => {
  it('is the place that is on, with its own position, however often the customer has changed', async () => {
    store.place.toggle('SAVED');
    await store.place.markNew();
    store.contact.choose('SAVED');
    [store.contact.saved.value] = store.contact.book.entries.value!;
    await store.placeOrder(() => {});
    expect(lastBody()).toEqual({
      clientId: '42',
      msisdnClient: '71000001',
      msisdnPaiement: '71000001',
      modeLivraison: 'LIVRAISON',
      collectPointId: null,
      msisdnLivraison: '71000003',
      adresseLivraison: '3 Mill Road',
      longitude: 25.9,
      latitude: -24.9,
      yyy: '~2468',
      walletType: 'ZMY',
      walletCode: '12',
    });
    store.place.toggle('SAVED');
    await store.placeOrder(() => {});
    expect(lastBody()).toMatchObject({ adresseLivraison: 'Maison', longitude: 25, latitude: -24.5 });
    expect(backend.calls.findLast(({ path }) => path === FEES)?.body).toEqual({
      lat: -24.5,
      lng: 25,
      cardId: 5,
      msisdn: '71000001',
    });
  });

  it('is the agency and the own number when the order is fetched, whatever was chosen for a delivery', async () => {
    store.place.toggle('SAVED');
    [store.contact.saved.value] = store.contact.book.entries.value!;
    store.changeMode('AGENCE');
    store.collectPoint.choose(store.collectPoint.shown.value[0]);
    await store.placeOrder(() => {});
    const airtime = { ...moneyPayer, wallet: 'TELCO', canal: 'TELCO', pin: null } as const;
    expect(lastBody(airtime)).toMatchObject({
      modeLivraison: 'AGENCE',
      collectPointId: 9,
      msisdnLivraison: '71000001',
      adresseLivraison: 'Old Mall',
      longitude: 0,
      latitude: 0,
      yyy: '',
      walletType: 'TELCO',
    });
    // What the delivery to the agency costs is part of the price.
    expect(orders()[0]!.from).toMatchObject({ amount: 255 });
  });

  it.each([
    ['the own number, unless something else is chosen', () => {}, '71000001'],
    ['a saved number', () => store.contact.choose('SAVED'), undefined],
    ['half a new number', () => store.contact.choose('NEW'), undefined],
  ])('has a number to call, if any: with %s', (_, choose, msisdn) => {
    store.contact.typed.text.value = '71-00';
    store.place.toggle('SAVED');
    choose();
    expect(store.delivery?.msisdn).toBe(msisdn);
  });
});

it('finds a place on the map that is known by its address only, and asks for one that nobody knows', async () => {
  const { at: _spot, ...place } = store.place.saved.value!;
  store.place.saved.value = place;
  store.place.toggle('SAVED');
  find.mockResolvedValueOnce(undefined);
  await store.placeOrder(() => {});
  expect(orders()).toEqual([]);
  expect(showWarningToast).toHaveBeenCalledWith('MARKETPLACE.ADDRESS_UNKNOWN');
  find.mockResolvedValueOnce({ lat: -24.7, lng: 25.7 });
  await store.placeOrder(() => {});
  expect(lastBody()).toMatchObject({ latitude: -24.7, longitude: 25.7 });
});

describe('nothing is ordered', () => {
  it('without an address, though the number can be chosen first', async () => {
    store.contact.choose('OWN');
    expect(store.mayOpenContact).toBe(true);
    expect(await store.placeOrder(() => {})).toBe('cancelled');
    store.place.toggle('NEW');
    expect(store.mayOpenContact).toBe(false);
    expect(orders()).toEqual([]);
  });

  it.each([
    ['the shop doesn’t deliver there', FEES, { responseStatus: 'KO', message: 'Trop loin' }, 'Trop loin'],
    ['nobody knows the price', FEES, { responseStatus: 'OK', data: {} }, 'MARKETPLACE.NO_FEES'],
    ['the shop doesn’t know the customer', LOGIN, new ApiError('', 502), 'MARKETPLACE.NO_CLIENT'],
  ])('when %s', async (_, path, answer, text) => {
    backend.answers[path] = answer;
    store.place.toggle('SAVED');
    store.contact.choose('OWN');
    await store.placeOrder(() => {});
    expect(orders()).toEqual([]);
    expect(showErrorToast).toHaveBeenCalledWith(text);
  });
});

it.each([
  [7000, 1],
  [11_000, 0],
])('on a line where each answer takes %i ms, %i orders are made', async (latency, made) => {
  vi.useFakeTimers();
  for (const [path, answer] of Object.entries(backend.answers)) {
    backend.answers[path] = () => pause(latency).then(() => answer);
  }
  store.place.toggle('SAVED');
  store.contact.choose('OWN');
  const end = store.placeOrder(() => {});
  await vi.advanceTimersByTimeAsync(60_000);
  await end.finally(() => vi.useRealTimers());
  expect(orders()).toHaveLength(made);
});

it.each([
  ['turned down', 200, [[2]]],
  ['never looked at, such as for want of money', 400, []],
])('an order that was %s closes the checkout, or leaves it open', async (_, status, closed) => {
  store.place.toggle('SAVED');
  store.contact.choose('OWN');
  vi.mocked(pay).mockImplementationOnce(async ({ onRefused }) => {
    backend.answers['/market/client-card'] = [];
    onRefused?.(new ApiError('Non', status));
    return 'refused';
  });
  const leave = vi.fn();
  await store.placeOrder(leave);
  expect(leave.mock.calls).toEqual(closed);
  // What the shop has taken out of the cart counts no more.
  await vi.waitFor(() => expect(store.isCartEmpty).toBe(closed.length > 0));
});

it('forgets its choices when nobody knows whether the order has gone', async () => {
  store.place.toggle('SAVED');
  store.contact.choose('OWN');
  vi.mocked(pay).mockResolvedValueOnce('refused');
  await store.placeOrder(() => {});
  expect(store.delivery).toBeDefined();
  vi.mocked(pay).mockResolvedValueOnce('unknown');
  await store.placeOrder(() => {});
  expect(store.delivery).toBeUndefined();
});

it('has nothing left to order once an order whose end nobody knows has emptied the cart', async () => {
  store.place.toggle('SAVED');
  store.contact.choose('OWN');
  vi.mocked(pay).mockImplementationOnce(async () => {
    backend.answers['/market/client-card'] = [];
    return 'unknown';
  });
  await store.placeOrder(() => {});
  await vi.waitFor(() => expect(store.isCartEmpty).toBe(true));
});

it('fetches an order only from a place that is in sight', () => {
  const { collectPoint } = store;
  expect(collectPoint.cities.value).toEqual(['Maun', 'Kasane']);
  collectPoint.choose(collectPoint.shown.value[0]);
  collectPoint.chooseCity('Kasane');
  expect(collectPoint.chosen).toBeUndefined();
  collectPoint.chooseCity('Maun');
  expect(collectPoint.chosen?.id).toBe(9);
  store.changeMode('LIVRAISON');
  expect(collectPoint.chosen).toBeUndefined();
});
