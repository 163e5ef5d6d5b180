import { ApiClient } from '../backend/ApiClient';
import { ApiError } from '../backend/ApiError';
import { EventTracker } from '../backend/EventTracker';
import { container } from '../core/Container';
import { AppModule, addPageRoute } from '../core/navigation/AppModule';
import { Navigator } from '../core/navigation/Navigator';
import { SecureStore } from '../core/SecureStore';
import { StoreData } from '../core/StoreData';
import { AddressBook } from '../platform/AddressBook';
import { AppInfoService } from '../platform/AppInfoService';
import { type BiometricKind, Biometrics } from '../platform/Biometrics';
import { deviceContact } from '../platform/DeviceContact';
import { MemoryJsonStore } from '../platform/JsonStore';
import { ZmyAccount } from '../session/moneyAccount/ZmyAccount';
import { PinKeeper } from '../session/pin/PinKeeper';
import { SessionSteps } from '../session/SessionSteps';
import { UserService } from '../session/UserService';
import { fakePinCalls } from './fakePinCalls';
import { fakeVault } from './fakeVault';

export const offline = new ApiError('Pas de connexion', 0);
/** Something on the way to the back end has answered in its place. */
export const gatewayFault = new ApiError('Réessayez plus tard', 502, undefined, true);
export const wrongPin = new ApiError('CODE:INVALID_PIN;MESSAGE:Non', 400, 'INVALID_PIN');

/** For tests: all that a session stands on, in memory. Change `answers`, `money` and `device` to say how it goes. */
export function sessionServices() {
  const answers: Record<string, unknown> = {};
  const calls: { path: string; body: unknown }[] = [];
  const events: string[] = [];
  const money = { isMissing: false, isElsewhere: false, isBarred: false, isBlockNews: false };
  const device = { kind: 'biometric' as BiometricKind | null, knowsOwner: true };
  const recognise = async () => (device.knowsOwner ? {} : null);

  const storeData = new StoreData(new MemoryJsonStore(), fakeVault);
  const secureStore = new SecureStore(new MemoryJsonStore(), fakeVault);
  const addressBook = new AddressBook(new MemoryJsonStore(), fakeVault, async () => [
    deviceContact({ displayName: 'Neo', phones: [{ value: '71000009' }] }),
  ]);
  const navigator = new Navigator(new AppModule());
  for (const path of ['/login', '/welcome', '/home', '/account', '/account/zmy/change-pin']) {
    addPageRoute(navigator.root, [], path, { load: async () => () => null }, path);
  }

  const call = async (path: string, body?: unknown) => {
    calls.push({ path, body });
    const answer = answers[path] ?? {};
    if (answer instanceof Error) throw answer;
    return answer;
  };

  container
    .bind(StoreData, () => storeData)
    .bind(SecureStore, () => secureStore)
    .bind(PinKeeper, (it) => new PinKeeper(it.get(StoreData), it.get(SecureStore)))
    .bind(AddressBook, () => addressBook)
    .bind(Navigator, () => navigator)
    .bind(UserService, () => new UserService(storeData))
    .bind(SessionSteps, () => new SessionSteps([() => events.push('preloaded')]))
    .bind(ApiClient, () => ({ getJson: call, postJson: call, ...fakePinCalls(call) }) as unknown as ApiClient)
    .bind(AppInfoService, () => ({ loadAppInfo: async () => PHONE }) as unknown as AppInfoService)
    .bind(
      Biometrics,
      () =>
        ({
          detectKind: async () => device.kind,
          enrol: recognise,
          recognise,
        }) as unknown as Biometrics,
    )
    .bind(
      EventTracker,
      () =>
        ({
          // Of nobody, the push service is told nothing.
          trackEvent: (name: string, { msisdn }: { msisdn?: string }) =>
            storeData.ownNumber && events.push(`${name} ${msisdn ?? ''}`),
          startCustomer: async () => {},
          setPushUserData: () => {},
        }) as unknown as EventTracker,
    )
    .bind(
      ZmyAccount,
      () =>
        ({
          loadUserProfile: async () => {},
          hasNoZmyAccount: () => money.isMissing,
          isBlockNews: () => money.isBlockNews,
          setHasNotZmy: async (isMissing: boolean) => {
            money.isMissing = isMissing;
          },
          checkClientZmyState: () => storeData.keepForCustomer({ isBlocked: money.isBarred }),
          offerMoneyAccount: async () => money.isElsewhere,
        }) as unknown as ZmyAccount,
    );

  /** The pages of the stack, from the bottom up. */
  const pages = () => navigator.entries.value.map((entry) => entry.address);
  return { answers, calls, events, money, device, storeData, secureStore, addressBook, navigator, pages };
}

const PHONE = { uuid: 'phone-1', platform: 'android' };
