import type { VNode } from 'preact';
import { beforeEach, expect, test, vi } from 'vitest';
import { ApiClient } from '../../../backend/ApiClient';
import { ApiError } from '../../../backend/ApiError';
import { Container } from '../../../core/Container';
import { StoreData } from '../../../core/StoreData';
import { pay } from '../../../payment/pay';
import { BrowserJsonStore } from '../../../platform/BrowserJsonStore';
import { DeviceVault } from '../../../platform/DeviceVault';
import { MemoryJsonStore } from '../../../platform/JsonStore';
import { UserService } from '../../../session/UserService';
import { fakeBackend } from '../../../testing/fakeBackend';
import { fakeVault } from '../../../testing/fakeVault';
import { signedInStore } from '../../../testing/signedInStore';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { showUnderWayDialog } from '../../../widgets/dialogs/showUnderWayDialog';
import { showWarningToast } from '../../../widgets/toasts/showWarningToast';
import { DigitalServiceStore, isOpenTo, whyClosed } from './DigitalServiceStore';

vi.mock('../../../payment/pay', () => ({ pay: vi.fn(async () => 'cancelled') }));
vi.mock('../../../widgets/dialogs/showErrorDialog');
vi.mock('../../../widgets/dialogs/showUnderWayDialog');
vi.mock('../../../widgets/format/formatMoney', () => ({ formatMoney: String }));
vi.mock('../../../widgets/toasts/showWarningToast');
vi.mock('../../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));

const OFFER = '/market/offerSva/product-offer/1';
const STATUS = '/market/sva/checkSubscription/5';
const offer = (...passes: object[]) => ({
  offerSva: { id: 5, name: 'Marimba', paymentMethodAllowed: 'TELCO|ZMY' },
  offerPassSva: passes.map((pass) => ({ frequency: 'MONTHLY', ...pass })),
});

let backend: ReturnType<typeof fakeBackend>;
let store: DigitalServiceStore;

beforeEach(async () => {
  vi.clearAllMocks();
  backend = fakeBackend({
    '/market/products/product/1': { id: 1, name: 'Marimba', typeProduct: 'SVA' },
    '/market/client-market-place/login': { id: 42 },
    '/market/products/getFavorite': [],
    [OFFER]: offer({ id: 7, amount: '29' }),
    [STATUS]: { id: 0 },
  });
  const storeData = await signedInStore();
  const container = new Container()
    .bind(ApiClient, () => backend.api)
    .bind(StoreData, () => storeData)
    .bind(BrowserJsonStore, () => new MemoryJsonStore() as unknown as BrowserJsonStore)
    .bind(DeviceVault, () => fakeVault)
    .bind(UserService, () => new UserService(storeData));
  store = new DigitalServiceStore(container, { params: { id: '1' }, query: {} });
  await store.start();
});

const subscribe = () => store.subscribe({ id: 7, price: 29, frequency: 'MONTHLY', extra: {} });

test('a price that has gone up since the page was opened is the one that is agreed to', async () => {
  backend.answers[OFFER] = offer({ id: 8, amount: '29' }, { id: 7, amount: '99' });
  await subscribe();
  expect(vi.mocked(pay).mock.lastCall?.[0].from).toMatchObject({ amount: 99 });
});

test.each([
  ['MONTHLY', 'MARKETPLACE.SUBSCRIBE', 'MARKETPLACE.SVA.PASS_RESUME_SUCCESS_MESSAGE'],
  ['ONETIME', 'MARKETPLACE.BUY', 'MARKETPLACE.SVA.BOUGHT'],
])('what is paid once is no subscription: %s', async (frequency, title, doneTitle) => {
  backend.answers[OFFER] = offer({ id: 7, amount: '29', frequency });
  await subscribe();
  const { summary, order } = vi.mocked(pay).mock.lastCall![0];
  expect((summary as VNode).props).toMatchObject({ title });
  const { done } = order({ msisdn: '71000001', wallet: '12', canal: 'ZMY', pin: '~2468' });
  expect(done).toMatchObject({ title: doneTitle });
});

test.each([
  { id: 3, status: 'DISABLED' },
  { id: 3, status: 'EXPIRED' },
])('whose subscription is over may pay for another: %j', async (answer) => {
  backend.answers[STATUS] = answer;
  await subscribe();
  expect(pay).toHaveBeenCalledOnce();
});

test.each([
  ['subscribers', 3, 'MONTHLY', undefined, true],
  ['nobody who has yet to pay', 0, 'MONTHLY', '/help/faq/', false],
  ['everybody where it is free', 0, 'FREE', '/help/faq/', true],
  ['nobody where there is nothing to open', 0, 'FREE', undefined, false],
])('a service is open to %s', async (_who, id, frequency, link, isOpen) => {
  const sold = offer({ id: 7, amount: '29', frequency });
  backend.answers[OFFER] = { ...sold, offerSva: { ...sold.offerSva, link } };
  backend.answers[STATUS] = { id, status: id ? 'ENABLED' : null };
  await store.service.load();
  expect(isOpenTo(store.service.value!)).toBe(isOpen);
});

const FREE = { id: 7, frequency: 'FREE' };

test.each([
  ['nothing is sold any more', [], 0, null, 'PASS_GONE'],
  ['what was given up is no longer sold', [], 3, 'DISABLED', 'PASS_GONE'],
  ['a free service was given up', [FREE], 3, 'DISABLED', 'ENDED'],
  ['a free service comes by SMS', [FREE], 0, null, 'NOTHING_TO_OPEN'],
  ['there is a way in', [], 3, 'ENABLED', undefined],
  ['the partner has yet to say yes', [FREE], 3, 'PENDING', undefined],
  ['it can be subscribed to anew', [{ id: 7, amount: '29' }], 3, 'DISABLED', undefined],
])('no service page ends without a word: %s', async (_case, passes, id, status, key) => {
  backend.answers[OFFER] = offer(...passes);
  backend.answers[STATUS] = { id, status };
  await store.service.load();
  expect(whyClosed(store.service.value!)).toBe(key && `MARKETPLACE.SVA.${key}`);
});

const ON_ANOTHER_PHONE = { id: 3, status: 'ENABLED' };

test.each([
  ['has subscribed on another phone', STATUS, ON_ANOTHER_PHONE, showWarningToast],
  ['has ordered it on another phone', STATUS, { status: 'PENDING' }, showUnderWayDialog],
  ['wants what is no longer sold', OFFER, offer({ id: 8, amount: '29' }), showWarningToast],
  ['is offline', STATUS, new ApiError('Pas de réponse', 0), showErrorDialog],
  ['may have subscribed', STATUS, {}, showErrorDialog],
])('whoever %s pays nothing, and reads why', async (_who, path, answer, tell) => {
  backend.answers[path] = answer;
  await subscribe();
  expect(pay).not.toHaveBeenCalled();
  expect(tell).toHaveBeenCalledOnce();
});

test('a refused order may be given again; one without an answer stays under way until the back end tells more than of the subscription before it', async () => {
  vi.mocked(pay).mockImplementationOnce(async ({ noteSending }) => {
    const takeBack = await noteSending?.();
    await takeBack?.();
    return 'refused';
  });
  await subscribe();
  vi.mocked(pay).mockClear();
  vi.mocked(pay).mockImplementationOnce(async ({ noteSending }) => {
    await noteSending?.();
    return 'unknown';
  });
  backend.answers[STATUS] = { id: 3, status: 'DISABLED' };
  await subscribe();
  await subscribe();
  expect(pay).toHaveBeenCalledOnce();
  expect(showUnderWayDialog).toHaveBeenCalledOnce();

  backend.answers[STATUS] = { id: 4, status: 'DISABLED' };
  await subscribe();
  expect(pay).toHaveBeenCalledTimes(2);
});

test('of two phones that have the last look open only one pays', async () => {
  backend.answers[STATUS] = { id: null };
  await subscribe();
  const isAsAgreed = vi.mocked(pay).mock.lastCall![0].isAsAgreed!;
  expect(await isAsAgreed()).toBe(true);
  backend.answers[STATUS] = ON_ANOTHER_PHONE;
  expect(await isAsAgreed()).toBe(false);
  expect(showWarningToast).toHaveBeenCalledOnce();
});

test.each([
  { id: 7, amount: '99' },
  { id: 7, amount: '29', frequency: 'DAILY' },
])('a price that changes while the PIN is typed is not paid: %j', async (pass) => {
  await subscribe();
  backend.answers[OFFER] = offer(pass);
  expect(await vi.mocked(pay).mock.lastCall![0].isAsAgreed!()).toBe(false);
  expect(showErrorDialog).toHaveBeenCalledOnce();
});
