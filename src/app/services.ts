/*
 * Tells the container how to build the app's shared services. Each binding pairs a class with a
 * factory, which fetches the parts it needs from the same container, so asking for one service
 * builds those below it first. One `backendEvents` object goes to `ApiClient` and `KeepAlive` and
 * is also what `BackendEvents` resolves to, so they all share the same events. Code that can wait
 * is passed as functions around `import()`, which keeps it out of the first download.
 */
import { ApiClient } from '../backend/ApiClient';
import { BackendEvents } from '../backend/BackendEvents';
import { EventTracker } from '../backend/EventTracker';
import { KeepAlive } from '../backend/KeepAlive';
import { loadOnTap } from '../backend/loadOnTap';
import { RemoteConfigService } from '../backend/RemoteConfigService';
import { MiniServices } from '../catalogue/MiniServices';
import { ServiceCatalogue } from '../catalogue/ServiceCatalogue';
import { ServiceStates } from '../catalogue/states/ServiceStates';
import { AppConfig } from '../core/AppConfig';
import type { Container } from '../core/Container';
import { debugLog } from '../core/debugLog';
import { Navigator } from '../core/navigation/Navigator';
import { SettingsStore } from '../core/SettingsStore';
import { StoreData } from '../core/StoreData';
import { TranslationLoader } from '../core/translations/TranslationLoader';
import { AddressBook } from '../platform/AddressBook';
import { Analytics } from '../platform/Analytics';
import { AppInfoService } from '../platform/AppInfoService';
import { Biometrics } from '../platform/Biometrics';
import { BrowserJsonStore } from '../platform/BrowserJsonStore';
import { DeviceVault } from '../platform/DeviceVault';
import { PushService } from '../platform/PushService';
import { type InviteToZmy, ZmyAccount } from '../session/moneyAccount/ZmyAccount';
import { SessionSteps } from '../session/SessionSteps';
import { UserService } from '../session/UserService';
import { FavoriteForms } from '../widgets/favorites/FavoriteForms';
import { AmountFormatter } from '../widgets/format/AmountFormatter';
import { currentLocaleTag } from '../widgets/format/currentLocaleTag';
import { AssetPictures } from '../widgets/images/AssetPictures';
import { backendEvents } from './events/backendEvents';
import { firstPages } from './routes/firstPages';
import { moduleOf } from './routes/rows';
import { makeTranslationLoader } from './startup/makeTranslationLoader';

/** Comes once somebody is signed in. */
const moneyCode = () => import('./events/keepMoneyFresh');

/**
 * The services that the first visit needs, or whose parts come from several rooms; each is made when somebody first asks
 * for it. All others say in their own `make` what they are made of, so that their code comes with the pages that use them.
 */
export function bindServices(container: Container): void {
  // The order of the bindings is free, as factories run later: `AddressBook` asks for a store that
  // is bound further down. What must not arise is a circle of factories that ask for each other.
  // `MiniServices` looks up `ServiceStates` inside its callback, so that isn't built along with
  // it. `AssetPictures` gets a separate store named `files` instead of the shared one.
  // `PushService` gets its opener only if `batch.url` has a text, and undefined otherwise.
  container
    .bind(AddressBook, (it) => new AddressBook(it.get(BrowserJsonStore), it.get(DeviceVault)))
    .bind(AmountFormatter, (it) => new AmountFormatter(it.get(StoreData), currentLocaleTag))
    .bind(Analytics, (it) => new Analytics(it.get(AppConfig).address('analytics.url')))
    .bind(
      ApiClient,
      (it) => new ApiClient(it.get(AppConfig), it.get(StoreData), it.get(AppInfoService), backendEvents),
    )
    .bind(AppInfoService, (it) => new AppInfoService(it.get(BrowserJsonStore)))
    .bind(AssetPictures, (it) => new AssetPictures(it.get(AppConfig), new BrowserJsonStore('files')))
    .bind(BackendEvents, () => backendEvents)
    .bind(Biometrics, (it) => new Biometrics(it.get(BrowserJsonStore)))
    .bind(BrowserJsonStore, () => new BrowserJsonStore())
    .bind(DeviceVault, () => new DeviceVault())
    .bind(
      EventTracker,
      (it) =>
        new EventTracker(
          it.get(StoreData),
          it.get(SettingsStore),
          it.get(ApiClient),
          it.get(PushService),
          it.get(Analytics),
        ),
    )
    .bind(FavoriteForms, () => new FavoriteForms(loadFavoriteForms))
    .bind(
      KeepAlive,
      (it) => new KeepAlive(it.get(ApiClient), it.get(StoreData), it.get(AppInfoService), backendEvents),
    )
    .bind(
      MiniServices,
      (it) =>
        new MiniServices(it.get(AppConfig), loadMiniServices, (services) =>
          it.get(ServiceStates).filterServicesByProfile(services),
        ),
    )
    .bind(Navigator, () => new Navigator(moduleOf(firstPages), loadAllPages))
    .bind(
      PushService,
      (it) => new PushService(it.get(AppConfig).text('batch.url') ? openPushHost : undefined),
    )
    .bind(RemoteConfigService, (it) => new RemoteConfigService(it.get(StoreData)))
    .bind(
      ServiceCatalogue,
      (it) => new ServiceCatalogue(it.get(StoreData), it.get(ServiceStates), it.get(AppInfoService)),
    )
    .bind(ServiceStates, (it) => new ServiceStates(it.get(StoreData)))
    .bind(SessionSteps, (it) => new SessionSteps([async () => (await moneyCode()).startMoney(it)]))
    .bind(SettingsStore, (it) => new SettingsStore(it.get(StoreData), it.get(AppConfig).defaultLang))
    .bind(StoreData, (it) => new StoreData(it.get(BrowserJsonStore), it.get(DeviceVault)))
    .bind(TranslationLoader, makeTranslationLoader)
    .bind(UserService, (it) => new UserService(it.get(StoreData)))
    .bind(
      ZmyAccount,
      (it) => new ZmyAccount(it.get(ApiClient), it.get(StoreData), it.get(UserService), inviteToZmy),
    );
}

/**
 * The offer's code is fetched at the first invitation. A failed download rejects and so reaches
 * whoever invited.
 */
const inviteToZmy: InviteToZmy = async (whom) =>
  (await import('../money/invitation/offerMoneyAccount')).offerMoneyAccount(whom);

/**
 * Resolves to the function `takeFavorite` itself, without calling it. Its import goes through
 * `loadOnTap`, unlike the other loaders here.
 */
const loadFavoriteForms = async () => (await loadOnTap(() => import('./takeFavorite'))).takeFavorite;

/**
 * The navigator starts with the few rows of `firstPages` and gets the whole table from here. A
 * plain import of `rootModule` at the top would draw all the route tables into the first download.
 * The full table contains the first pages too, so their addresses remain in it.
 */
const loadAllPages = async () => (await import('./routes/rootModule')).rootModule;

/**
 * Unlike `loadFavoriteForms`, this calls what it has imported and passes on the result.
 */
const openPushHost = async () => (await import('../backend/openPushHost')).openPushHost();

/** Without them the app's own services are still there. */
async function loadMiniServices(): Promise<void> {
  // Covers the download as well as the opening. The outer `await` matters: without it a rejection
  // of `openLibrary` would slip past the `catch`. The promise resolves even after a failure, so
  // callers can't learn from it whether the library is there.
  try {
    await (await import('../screens/services/openLibrary')).openLibrary();
  } catch (error) {
    debugLog('The mini-services could not be loaded', error);
  }
}
