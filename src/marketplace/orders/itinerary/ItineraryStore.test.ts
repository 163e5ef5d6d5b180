import { beforeEach, expect, it, vi } from 'vitest';
import { ApiClient } from '../../../backend/ApiClient';
import { ApiError } from '../../../backend/ApiError';
import { Container } from '../../../core/Container';
import { StoreData } from '../../../core/StoreData';
import { currentPosition, watchPosition } from '../../../platform/position';
import { UserService } from '../../../session/UserService';
import { fakeBackend } from '../../../testing/fakeBackend';
import { signedInStore } from '../../../testing/signedInStore';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { MapsHost } from '../../../widgets/map/MapsHost';
import { Handover } from './Handover';
import { ItineraryStore } from './ItineraryStore';

vi.mock('../../../platform/position');
vi.mock('../../../widgets/dialogs/showErrorDialog');
vi.mock('../../../widgets/map/getUserLocation', () => ({ getUserLocation: () => currentPosition() }));
vi.mock('../../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));

const ORDERS = '/market/commande/get-by-num';
const data = { orderLineNumber: '7-1', orderDate: '2026-03-01', numClient: '71000001', address: 'Mill Road' };
const placed = { ...data, longitude: 25 };

let backend: ReturnType<typeof fakeBackend>;
let services: Container;
let store: ItineraryStore;

beforeEach(async () => {
  backend = fakeBackend({
    [`${ORDERS}/7`]: { responseStatus: 'OK', data: placed },
    [`${ORDERS}/8`]: { responseStatus: 'OK', data },
    [`${ORDERS}/9`]: { responseStatus: 'KO' },
    [`${ORDERS}/10`]: { status: '403', message: 'Un autre livreur l’a déjà.' },
    [`${ORDERS}/..%2F1`]: new ApiError('Non', 0),
    '/market/commande/validateSignature': { responseStatus: 'OK' },
  });
  const storeData = await signedInStore({ userMarketId: 5 });
  const maps = {
    ask: async () => ({ candidates: [], rows: [] }),
    getDirections: async () => ({ points: [{ lat: 0, lng: 0 }] }),
  } as unknown as MapsHost;
  services = new Container()
    .bind(ApiClient, () => backend.api)
    .bind(StoreData, () => storeData)
    .bind(UserService, () => new UserService(storeData))
    .bind(MapsHost, () => maps);
  store = new ItineraryStore(services);
  vi.mocked(currentPosition).mockResolvedValue({ lat: 1, lng: 1 });
});

async function find(number: string): Promise<void> {
  store.typedNumber.value = number;
  await store.findCommand();
  await new Promise((resolve) => setTimeout(resolve));
}

const handOver = () => new Handover(services, store.order.value!);

it.each([
  ['an order whose place nobody knows', '8', 'Mill Road'],
  ['no order', '9', undefined],
  ['an order that is another agent’s', '10', undefined],
])('%s leaves nothing of the one before on the map', async (_, number, address) => {
  vi.mocked(watchPosition).mockReturnValue(() => {});
  await find('7');
  store.startWay();
  await vi.waitFor(() => expect(store.line.value).toBeDefined());
  expect(store.destination.value).toEqual({ lat: 0, lng: 25 });
  await find(number);
  expect(store.order.value?.address).toBe(address);
  expect([store.destination.value, store.line.value, store.isTracking.value]).toEqual([
    undefined,
    undefined,
    false,
  ]);
});

it('keeps the order when the next can’t be asked for, and confirms the one that is shown', async () => {
  await find(' 7');
  expect(store.isFound).toBe(true);
  await find('../1');
  expect(store.destination.value).toBeDefined();
  expect(await handOver().validateOtp('1234 ')).toBe('right');
  expect(backend.calls.at(-1)?.body).toEqual({
    numCommande: '7',
    otp: '1234',
    msisdnSender: '71000001',
    idClient: '5',
    msisdnClient: '71000001',
  });
});

it.each([
  ['wrong', { responseStatus: 'KO' }, 'MARKETPLACE.DELIVERY_ITINERARY.ERROR_WHILE_INVALID_OTP'],
  ['wrong', { status: '400', message: 'Ce code a expiré.' }, 'Ce code a expiré.'],
  ['unknown', {}, 'ERROR_WHILE_OPERATION'],
  ['unknown', null, 'ERROR_WHILE_OPERATION'],
])('the customer’s code is %s after %j, and the agent reads why', async (verdict, answer, text) => {
  await find('7');
  backend.answers['/market/commande/validateSignature'] = answer;
  expect(await handOver().validateOtp('1234')).toBe(verdict);
  expect(showErrorDialog).toHaveBeenLastCalledWith(text);
});

it('an agent who has to ask for a code reads what the shop says against it', async () => {
  await find('7');
  backend.answers['/market/commande/send-otp'] = {
    responseStatus: 'KO',
    message: 'Le client est injoignable.',
  };
  expect(await handOver().sendOtp()).toEqual({ doubt: 'Le client est injoignable.' });
});

it('an order without an address can be delivered all the same: the customer can be called', async () => {
  backend.answers[`${ORDERS}/8`] = { responseStatus: 'OK', data: { ...data, address: '' } };
  await find('8');
  expect(store.order.value?.numClient).toBe('71000001');
});

it('distance, time and way begin where the agent is now, not where the page or an earlier order was opened', async () => {
  vi.mocked(watchPosition).mockReturnValue(() => {});
  await store.locateAgent();
  await find('7');
  const atDoor = { lat: 0, lng: 24.99 };
  vi.mocked(currentPosition).mockResolvedValue(atDoor);
  await find('7');
  expect(store.source.value).toEqual(atDoor);
  const furtherOn = { lat: 0, lng: 24.9 };
  vi.mocked(currentPosition).mockResolvedValue(furtherOn);
  await store.startWay();
  expect(store.source.value).toEqual(furtherOn);
  // A phone that can't tell says nothing of the former place.
  store.stopWay();
  vi.mocked(currentPosition).mockRejectedValue(new Error('No signal'));
  await find('7');
  expect(store.source.value).toBeUndefined();
});

it('follows nobody once the agent has stopped', async () => {
  const stop = vi.fn();
  vi.mocked(watchPosition).mockReturnValue(stop);
  await find('7');
  store.startWay();
  store.dispose();
  expect(stop).toHaveBeenCalledOnce();
});
