/*
 * Checks how `OrdersStore` copes with answers that are late, lost or empty. Each test loads a list
 * from a fake backend, then swaps the answer for that list, so that the next reading finds another
 * state of the same order. Dialogs, toasts and the waiting screen are mocked: the tests look at
 * which of them were called, and at what the store holds in the end.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { ApiClient } from '../../../backend/ApiClient';
import { ApiError } from '../../../backend/ApiError';
import { Container } from '../../../core/Container';
import { fakeBackend } from '../../../testing/fakeBackend';
import { lateAnswer } from '../../../testing/lateAnswer';
import { showSuccessDialog } from '../../../widgets/dialogs/showSuccessDialog';
import { showErrorToast } from '../../../widgets/toasts/showErrorToast';
import { OrdersStore } from './OrdersStore';

// The customer says yes each time, so `cancelOrderLine` gets past its question.
vi.mock('../../../widgets/dialogs/askToConfirm', () => ({ askToConfirm: vi.fn(async () => true) }));
vi.mock('../../../widgets/dialogs/showSuccessDialog');
vi.mock('../../../widgets/toasts/showErrorToast');
vi.mock('../../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));

const ORDERS = '/market/orders/byClient';
/**
 * The slash in the line number is there on purpose: `7/1` has to reach the path as `7%2F1`, or the
 * fake backend has no answer for it.
 */
const orderWith = (status: string) => [
  { id: 1, orderNumber: '7', orderLines: [{ orderLineNumber: '7/1', status }] },
];
const lost = new ApiError('Pas de réponse', 0);

beforeEach(() => void vi.clearAllMocks());

// Each row gives the answer to the cancellation, the state in the list read after it, and the
// toast expected. A lost answer counts as a success only where the list says CANCELED.
it.each([
  ['said to be', { responseStatus: 'OK' }, 'PENDING', undefined],
  ['found to be after a lost answer', lost, 'CANCELED', undefined],
  ['perhaps', lost, 'PENDING', 'MARKETPLACE.CHANGE_UNKNOWN'],
  ['perhaps, after an empty answer,', {}, 'PENDING', 'MARKETPLACE.CHANGE_UNKNOWN'],
  ['not', { responseStatus: 'KO', message: 'Il est parti.' }, 'IN_DELIVERY', 'Il est parti.'],
])('a product is %s cancelled', async (_, answer, status, problem) => {
  const backend = fakeBackend({
    [ORDERS]: orderWith('PENDING'),
    '/market/orders/annuler-commande/7%2F1': answer,
  });
  const store = new OrdersStore(new Container().bind(ApiClient, () => backend.api));
  await store.orders.load();
  const [order] = store.orders.value!;
  // Set after the first load, so the store starts from PENDING and meets this state only when the
  // cancellation reads the list again.
  backend.answers[ORDERS] = orderWith(status);
  const leave = vi.fn();
  await store.cancelOrderLine(order!, order!.orderLines[0]!, leave);
  expect(vi.mocked(showErrorToast).mock.calls).toEqual(problem ? [[problem]] : []);
  expect(leave).toHaveBeenCalledTimes(problem ? 0 : 1);
  expect(showSuccessDialog).toHaveBeenCalledTimes(problem ? 0 : 1);
});

it('whoever has cancelled a product reads so, even if the list doesn’t come', async () => {
  const backend = fakeBackend({
    [ORDERS]: orderWith('PENDING'),
    '/market/orders/annuler-commande/7%2F1': { responseStatus: 'OK' },
  });
  const store = new OrdersStore(new Container().bind(ApiClient, () => backend.api));
  await store.orders.load();
  const [order] = store.orders.value!;
  // This list never comes. The cancellation itself was accepted, so waiting for the list has to
  // end by itself.
  backend.answers[ORDERS] = () => new Promise(() => {});
  // Has to come before the cancellation starts, so that the timers it sets are fake ones and five
  // seconds pass at once.
  vi.useFakeTimers();
  const cancelled = store.cancelOrderLine(order!, order!.orderLines[0]!, () => {});
  await vi.advanceTimersByTimeAsync(5_000);
  await cancelled;
  vi.useRealTimers();
  expect(showSuccessDialog).toHaveBeenCalledOnce();
});

it('an order that is opened shows how far it is by now; without an answer the list stays, and nobody is told', async () => {
  const backend = fakeBackend({ [ORDERS]: orderWith('PENDING') });
  const store = new OrdersStore(new Container().bind(ApiClient, () => backend.api));
  await store.orders.load();
  const status = () => store.find(1)?.orderLines[0]?.status;
  // A look that fails must leave both the old state and an empty `problem`.
  backend.answers[ORDERS] = lost;
  await store.lookAgain();
  expect([status(), store.orders.problem]).toEqual(['PENDING', undefined]);
  backend.answers[ORDERS] = orderWith('DELIVERED');
  await store.lookAgain();
  expect(status()).toBe('DELIVERED');

  const late = lateAnswer<object[]>();
  backend.answers[ORDERS] = () => late.answer;
  // This look asks first and is answered last. Meanwhile a load brings CANCELED, so the store no
  // longer holds the list the look began with, and the late PENDING is dropped.
  const look = store.lookAgain();
  backend.answers[ORDERS] = orderWith('CANCELED');
  await store.orders.load();
  late.send(orderWith('PENDING'));
  await look;
  expect(status()).toBe('CANCELED');
});

it('whoever has ordered nothing yet may get nothing in place of a list', async () => {
  const store = new OrdersStore(new Container().bind(ApiClient, () => fakeBackend({ [ORDERS]: null }).api));
  await store.orders.load();
  expect(store.orders.value).toEqual([]);
});
