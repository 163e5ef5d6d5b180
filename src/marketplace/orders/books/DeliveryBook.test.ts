import { expect, it, vi } from 'vitest';
import { ApiError } from '../../../backend/ApiError';
import { fakeBackend } from '../../../testing/fakeBackend';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { showErrorToast } from '../../../widgets/toasts/showErrorToast';
import { deliveryAddresses, deliveryAddressToJson } from './DeliveryAddress';

vi.mock('../../../widgets/dialogs/askToConfirm', () => ({ askToConfirm: async () => true }));
vi.mock('../../../widgets/dialogs/showErrorDialog');
vi.mock('../../../widgets/dialogs/showSuccessDialog');
vi.mock('../../../widgets/toasts/showErrorToast');
vi.mock('../../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));

it.each([
  [[{ id: 1, address: 'null' }], []],
  [
    [
      { id: 1, address: 'null' },
      { id: 2, address: 'Plot 12, Maun' },
    ],
    ['Plot 12, Maun'],
  ],
])('an address that is none hides no other, and is no failure: %j', async (answer, shown) => {
  const { entries } = deliveryAddresses(fakeBackend({ '/market/client-address': answer }).api);
  await entries.load();
  expect(entries.value?.map(({ address }) => address)).toEqual(shown);
});

it.each([null, ''])('whoever has no address yet may get nothing in place of a list: %j', async (answer) => {
  const { entries } = deliveryAddresses(fakeBackend({ '/market/client-address': answer }).api);
  await entries.load();
  expect(entries.value).toEqual([]);
});

it('whoever loses an answer is sent to the list, and not told to do it again', async () => {
  const lost = new ApiError('Pas de réponse, réessayez', 0);
  const home = { id: 2, address: 'Plot 12, Maun' };
  const paths = ['', '/add', '/delete/2'].map((path) => [
    `/market/client-address${path}`,
    path ? lost : [home],
  ]);
  const backend = fakeBackend(Object.fromEntries(paths));
  const book = deliveryAddresses(backend.api);
  await book.add({});
  expect(showErrorDialog).toHaveBeenCalledWith('MARKETPLACE.CHANGE_UNKNOWN');
  await book.remove(home, home.address);
  expect(showErrorToast).toHaveBeenCalledExactlyOnceWith('MARKETPLACE.CHANGE_UNKNOWN');
  backend.answers['/market/client-address'] = [];
  await book.remove(home, home.address);
  expect(showErrorToast).toHaveBeenCalledOnce();
});

it.each([
  ['has come since', [], true],
  ['was there before', [{ id: 2, address: 'Plot 12, Maun' }], false],
])('after a lost answer the list tells whether an address was added: it %s', async (_, before, isAdded) => {
  const path = '/market/client-address';
  const backend = fakeBackend({ [path]: before, [`${path}/add`]: new ApiError('Pas de réponse', 0) });
  const book = deliveryAddresses(backend.api);
  await book.entries.load();
  backend.answers[path] = [{ id: 2, address: 'Plot 12, Maun' }];
  const place = { address: 'Plot 12, Maun', at: { lat: -20, lng: 23 } };
  expect(await book.add(deliveryAddressToJson(place, '71000001'))).toBe(isAdded);
});
