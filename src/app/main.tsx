import { render } from 'preact';
import { loadOnTap } from '../backend/loadOnTap';
import { AppConfig } from '../core/AppConfig';
import { attempt } from '../core/attempt';
import { container } from '../core/Container';
import { isSignedIn } from '../core/customer';
import { debugLog, silenceDebugLog } from '../core/debugLog';
import { Navigator } from '../core/navigation/Navigator';
import type { PageSpec } from '../core/navigation/route';
import { StoreData } from '../core/StoreData';
import { serverNow } from '../core/serverTime';
import { inTime } from '../core/values/inTime';
import { runAfterDelay } from '../core/values/runAfterDelay';
import { LazyWalletsSection } from '../money/cards/LazyWalletsSection';
import { BrowserJsonStore } from '../platform/BrowserJsonStore';
import { outsideHooks } from '../platform/openOutside';
import { connectScriptHost } from '../script/scriptHost';
import { openWantedPage } from '../session/wantedPage';
import { followOutsideLink } from '../widgets/dialogs/followOutsideLink';
import { frameHooks } from '../widgets/frames/frameHooks';
import { fetchPageCode, PageView } from '../widgets/stack/PageView';
import { AppRoot } from './AppRoot';
import { followMessages } from './events/followMessages';
import { followOtherTabs } from './events/followOtherTabs';
import { followPhone } from './events/followPhone';
import { followServices } from './events/followServices';
import { listenDeepLinks } from './events/listenDeepLinks';
import { bindServices } from './services';
import { initializeApp } from './startup/initializeApp';
import { keepAppOffline } from './startup/keepAppOffline';
import { loadAppConfig, UnfitConfig } from './startup/loadAppConfig';
import { openFirstPage } from './startup/openFirstPage';
import { restartAtRest } from './startup/restartAtRest';
import { offerRestart, replaceSplash, varySplash } from './startup/splash';
import { startAnalytics } from './startup/startAnalytics';
import { waitForStorage } from './startup/waitForStorage';

/** After that the page says itself that it is on its way. */
const SPLASH_MS = 1000;

// iPhones have it since iOS 16.
AbortSignal.timeout ??= (milliseconds) => {
  const abort = new AbortController();
  setTimeout(() => abort.abort(), milliseconds);
  return abort.signal;
};

const sideMenu: PageSpec = { load: () => import('./menu/SideMenu').then((it) => it.SideMenu) };

/** What a network that is away holds back is done after the next start. */
function whenLoaded<Code>(load: () => Promise<Code>, run: (code: Code) => Promise<void>): void {
  void load().then(run, (error) => debugLog('Some code has not come', error));
}

async function checkVersion(): Promise<void> {
  try {
    const { versionCheck } = await import('../catalogue/update/VersionCheck');
    await versionCheck.checkVersion();
  } catch (error) {
    debugLog('The next start checks the version again', error);
  }
}

async function main(): Promise<void> {
  varySplash();
  silenceDebugLog(import.meta.env.PROD);
  const device = new BrowserJsonStore();
  const stopWaiting = waitForStorage(device);
  const { config, isOutdated } = await loadAppConfig(device);
  container.bind(AppConfig, () => config);
  bindServices(container);
  connectScriptHost({ now: serverNow });

  frameHooks.balances = (which) => <LazyWalletsSection {...which} />;
  frameHooks.sideMenu = () => <PageView spec={sideMenu} pageProps={{ params: {}, query: {} }} />;
  outsideHooks.askForTap = async (...link) =>
    (await loadOnTap(() => import('../widgets/dialogs/askForTap'))).askForTap(...link);
  outsideHooks.openWithin = async (link) => {
    const route = await container.get(Navigator).findOwnRoute(link);
    if (route) void followOutsideLink(route);
    return route !== undefined;
  };
  void followOtherTabs(container.get(StoreData));
  await initializeApp(container);
  stopWaiting();
  const navigator = container.get(Navigator);
  await openFirstPage(navigator);
  const { currentPage } = navigator;
  const firstCode = attempt(() => currentPage && fetchPageCode(currentPage.page));

  followPhone(container);
  followMessages(container);
  followServices(container);
  listenDeepLinks(navigator);
  if (isSignedIn.in(container.get(StoreData))) {
    // The link to sign in, which comes by text message, may have opened another tab.
    openWantedPage();
    whenLoaded(
      () => import('../payment/notes/tellLostPayments'),
      (it) => it.tellLostPayments(),
    );
    whenLoaded(
      () => import('../session/login/heedAccountState'),
      (it) => it.askForAccountState(),
    );
  }
  void runAfterDelay(checkVersion, 1000);
  void startAnalytics(container);
  if (import.meta.env.PROD) void keepAppOffline(navigator);
  // Between the splash and a page whose code isn't here yet the screen would be blank.
  await inTime(firstCode, SPLASH_MS);
  replaceSplash((place) => render(<AppRoot />, place));
  if (await isOutdated) restartAtRest(navigator, { isUrgent: true });
}

main().catch((error) => {
  offerRestart(error instanceof UnfitConfig ? error.message : undefined);
  throw error;
});
