import type { VNode } from 'preact';
import { beforeEach, expect, test, vi } from 'vitest';
import { ApiClient } from '../../../backend/ApiClient';
import { ApiError } from '../../../backend/ApiError';
import { trackEvent } from '../../../backend/tracking';
import { Container } from '../../../core/Container';
import { StoreData } from '../../../core/StoreData';
import { pay } from '../../../payment/pay';
import { UserService } from '../../../session/UserService';
import { fakeBackend } from '../../../testing/fakeBackend';
import { moneyPayer } from '../../../testing/moneyPayer';
import { signedInStore } from '../../../testing/signedInStore';
import { showErrorToast } from '../../../widgets/toasts/showErrorToast';
import { showWarningToast } from '../../../widgets/toasts/showWarningToast';
import { EventStore } from './EventStore';

vi.mock('../../../backend/tracking');
vi.mock('../../../payment/pay', () => ({ pay: vi.fn(async () => 'cancelled') }));
vi.mock('../../../widgets/format/formatMoney', () => ({ formatMoney: String }));
vi.mock('../../../widgets/toasts/showErrorToast');
vi.mock('../../../widgets/toasts/showWarningToast');
vi.mock('../../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));

const TICKETS = '/market/tickets/product-ticket/1';
const LOGIN = '/market/client-market-place/login';
const child = { id: 10, amount: 0, quantite: 9, quantityAllowed: 5 };
const stand = { id: 11, value: 'Tribune', amount: 90, quantite: 9, quantityAllowed: 5 };
const event = (...ticketPass: object[]) => ({
  ticket: { name: 'Finale', startDate: '2027-01-20', lieu: 'Stade' },
  ticketPass,
});

let backend: ReturnType<typeof fakeBackend>;
let container: Container;
let store: EventStore;

beforeEach(async () => {
  vi.clearAllMocks();
  backend = fakeBackend({
    '/market/products/product/1': { id: 1, name: 'Finale', typeProduct: 'TICKET' },
    [LOGIN]: { id: 42 },
    '/market/products/getFavorite': [],
    [TICKETS]: event(child, stand),
  });
  const storeData = await signedInStore();
  container = new Container()
    .bind(ApiClient, () => backend.api)
    .bind(StoreData, () => storeData)
    .bind(UserService, () => new UserService(storeData));
  store = new EventStore(container, { params: { id: '1' }, query: {} });
  await store.start();
});

async function buy(index: number) {
  store.stepUp(store.passes.value![index]!);
  await store.order();
  const payment = vi.mocked(pay).mock.lastCall?.[0];
  return payment && { from: payment.from, tickets: payment.order(moneyPayer).body.tickets };
}

test('what a ticket costs now is agreed to and sent, wherever it stands in the list by now', async () => {
  backend.answers[TICKETS] = event({ ...stand, amount: 100 }, child);
  expect(await buy(1)).toMatchObject({
    from: { amount: 100 },
    tickets: [{ ticketPassId: 11, amount: 100, quantite: 1 }],
  });
});

test('the receipt names the event, and which tickets, as the last look did', async () => {
  await buy(1);
  const { summary, order } = vi.mocked(pay).mock.lastCall![0];
  const details = [
    ['MARKETPLACE.TICKET.EVENT', 'Finale'],
    ['1 × Tribune', '90'],
  ];
  expect((summary as VNode).props).toMatchObject({ details });
  expect(order(moneyPayer).done).toMatchObject({ details });
});

test('a price that was refused as no longer valid makes room for the new one, and the choice stays', async () => {
  vi.mocked(pay).mockImplementationOnce(async () => {
    backend.answers[TICKETS] = event(child, { ...stand, amount: 100 });
    return 'refused';
  });
  await buy(1);
  await vi.waitFor(() => expect(store.total.value).toBe(100));
});

test('an event counts as looked at once it is here, and only once', async () => {
  vi.mocked(trackEvent).mockClear();
  const late = new EventStore(container, { params: { id: '1' }, query: {} });
  const answer = backend.answers[TICKETS];
  backend.answers[TICKETS] = new ApiError('', 502);
  await late.start();
  expect(trackEvent).not.toHaveBeenCalled();
  backend.answers[TICKETS] = answer;
  await late.passes.load();
  await late.passes.load();
  expect(vi.mocked(trackEvent).mock.calls).toEqual([
    ['show_market_ticket_details', { event_name: 'Finale', category: undefined }],
  ]);
});

test('a price without words for customers goes by its name', async () => {
  backend.answers[TICKETS] = event({ ...stand, name: 'TRIBUNE', value: null });
  await store.passes.load();
  expect(store.passes.value).toMatchObject([{ value: 'TRIBUNE' }]);
});

test('a free ticket can be taken without a paid one, and nobody is asked for money', async () => {
  expect(await buy(0)).toMatchObject({ from: null, tickets: [{ ticketPassId: 10, amount: 0, quantite: 1 }] });
  const { done } = vi.mocked(pay).mock.lastCall![0].order({ ...moneyPayer, wallet: null });
  expect(done).toMatchObject({ amount: 'MARKETPLACE.FREE', payedWith: undefined });
});

test.each([
  ['is gone', TICKETS, event(child), showWarningToast],
  ['others were quicker to buy', TICKETS, event(child, { ...stand, quantite: 0 }), showWarningToast],
  ['can’t be read', TICKETS, { ...event(child, stand), ticket: null }, showErrorToast],
  ['can’t be asked for', TICKETS, new ApiError('Pas de réponse', 0), showErrorToast],
  ['would be nobody’s', LOGIN, new ApiError('', 502), showErrorToast],
])('a ticket that %s is not paid', async (_case, path, answer, tell) => {
  backend.answers[path] = answer;
  expect(await buy(1)).toBeUndefined();
  expect(tell).toHaveBeenCalledOnce();
});

test('a ticket for somebody else isn’t bought before their number is known', async () => {
  store.setBuysForOther(true);
  expect(await buy(0)).toBeUndefined();
  expect(store.beneficiary.problem.value).toBe('PHONE_FIELD.MISSING_DIGITS');
  store.beneficiary.text.value = '71-00-00-02';
  expect(await buy(0)).toMatchObject({ tickets: [{ msisdnLivraison: '71000002' }] });
  // A free one for others is on no list: only they know whether it has come.
  const { place, unknownText } = vi.mocked(pay).mock.lastCall![0].order({ ...moneyPayer, wallet: null });
  expect([place, unknownText]).toEqual([null, 'MARKETPLACE.TICKET.UNKNOWN_OTHER']);
});

test.each([
  ['less', { id: 1, name: 'Finale' }],
  ['no', new ApiError('Article inconnu', 400)],
  ['nothing at all', () => new Promise(() => {})],
])('the event itself knows what, when and where it is; the shelves say %s', async (_, product) => {
  backend.answers['/market/products/product/1'] = product;
  const opened = new EventStore(container, { params: { id: '1' }, query: {} });
  vi.useFakeTimers();
  const opening = opened.start();
  await vi.advanceTimersByTimeAsync(10_000);
  vi.useRealTimers();
  await opening;
  const event = { id: 1, name: 'Finale', dateTicket: '2027-01-20', lieu: 'Stade' };
  expect(opened.product.value).toMatchObject(event);
  expect(opened.passes.value).toHaveLength(2);
});
