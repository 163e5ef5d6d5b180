import { beforeEach, expect, it, vi } from 'vitest';
import { container } from '../core/Container';
import { offline, sessionServices } from '../testing/sessionServices';
import { disconnectUser, logout, logoutFromAccountPage, logoutQuietly } from './logout';
import { PinKeeper } from './pin/PinKeeper';
import { changeLine } from './startLine';
import { UserService } from './UserService';

vi.mock('../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));

let session: ReturnType<typeof sessionServices>;

beforeEach(async () => {
  session = sessionServices();
  void session.navigator.openRoute('/home');
  await session.storeData.keepForCustomer({ msisdn: '71000001', logged: true, accessToken: 'abc' });
  await container.get(PinKeeper).remember('1234');
  await session.addressBook.shareContacts();
  void session.navigator.openRoute('/account');
  await vi.waitFor(() => expect(session.pages()).toHaveLength(2));
});

/** On the phone, for whoever is signed in; more can come while the app is closed. */
function showNotification() {
  const notification = { close: vi.fn(), endMore: vi.fn() };
  const worker = {
    getNotifications: async () => [notification],
    pushManager: { getSubscription: async () => ({ unsubscribe: notification.endMore }) },
  };
  vi.stubGlobal('navigator', { serviceWorker: { getRegistration: async () => worker } });
  return notification;
}

const farewell = [{ path: '/disconnect', body: { msisdn: '71000001', deviceId: 'phone-1' } }];

it.each([
  ['logout', logout, ['/welcome'], farewell, ['log_out 71000001']],
  ['logoutFromAccountPage', logoutFromAccountPage, ['/welcome'], farewell, []],
  ['logoutQuietly', logoutQuietly, ['/home', '/account'], farewell, ['log_out 71000001']],
  ['disconnectUser', disconnectUser, ['/welcome'], [], []],
])(
  '%s leaves nothing of the customer, even without a network',
  async (_name, leave, pages, calls, events) => {
    session.answers['/disconnect'] = offline;
    const notification = showNotification();
    await leave();
    expect(notification.close).toHaveBeenCalled();
    expect(notification.endMore).toHaveBeenCalled();
    vi.unstubAllGlobals();
    expect(session.storeData.data).toEqual({});
    expect(container.get(PinKeeper).pin).toBeNull();
    expect(await session.secureStore.readSecureValue()).toBeNull();
    expect(await session.addressBook.readContacts()).toEqual([]);
    expect(session.pages()).toEqual(pages);
    expect(session.calls).toEqual(calls);
    expect(session.events).toEqual(events);
  },
);

it('leaves on the phone what belongs to whoever has signed in in another tab', async () => {
  vi.spyOn(session.storeData, 'clearSession').mockResolvedValue(true);
  await disconnectUser();
  expect(await session.addressBook.readContacts()).toHaveLength(1);
  expect(session.pages()).toEqual(['/welcome']);
});

it('a change of line forgets the PIN and the profile, but not the people whom the customer knows', async () => {
  container.get(UserService).updateUser({ puk: '1234' });
  const notification = showNotification();
  await changeLine('71000004');
  // A tap on it would ask the new line about money of the former one.
  expect(notification.close).toHaveBeenCalled();
  expect(notification.endMore).toHaveBeenCalled();
  vi.unstubAllGlobals();
  expect(session.storeData.data).toMatchObject({ msisdn: '71000004', logged: true, accessToken: 'abc' });
  expect(container.get(UserService).currentUser).toMatchObject({ msisdn: '71000004', puk: '' });
  expect(container.get(PinKeeper).pin).toBeNull();
  expect(await session.secureStore.readSecureValue()).toBeNull();
  expect(await session.addressBook.readContacts()).toHaveLength(1);
});

it('lets the customer out while the back end takes its time', async () => {
  vi.useFakeTimers();
  session.answers['/disconnect'] = new Promise(() => {});
  const out = logout();
  await vi.advanceTimersByTimeAsync(1000);
  // Whoever closes the app by now is not let in again.
  expect(session.storeData.data.logged).toBe(false);
  await vi.advanceTimersByTimeAsync(4000);
  await out;
  expect(session.pages()).toEqual(['/welcome']);
  vi.useRealTimers();
});

it('counts two overlapping logouts as one way out', async () => {
  await Promise.all([logout(), logout()]);
  expect(session.pages()).toEqual(['/welcome']);
  await logout();
  expect(session.calls.filter(({ path }) => path === '/disconnect').length).toBeLessThanOrEqual(2);
  expect(session.pages()).toEqual(['/welcome']);
});
