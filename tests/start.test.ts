/*
 * Checks how the app starts and how its history behaves, in a browser that plays the phone. Most
 * tests first put an obstacle in the way, such as a held script, a dead network or a refused
 * history step, then use the app as a customer would and wait for the address or text that proves
 * it coped. Routes and listeners have to be in place before the navigation or tap they are meant
 * for. The functions marked as running in the page are sent there as source, so they can't use
 * anything declared outside them.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { catchLinks } from './support/catchLinks';
import { sees, tap, typeSentCode } from './support/fingers';
import { openApp } from './support/openApp';
import { takePhone } from './support/takePhone';

test('the app opens within seconds although its back end never answers', async () => {
  const { page } = await takePhone();
  // A handler that neither answers nor passes a request on leaves it pending, which is harsher
  // than an error: the app gets nothing to react to.
  await page.route(/\/(api|common)\//, () => {});
  await page.reload({ waitUntil: 'commit' });
  await page.waitForURL('**/welcome');
  await page.getByRole('button', { name: 'Se connecter' }).waitFor();
});

test('a web page that has opened the app loses hold of it: it can’t put a false PIN pad in its place', async () => {
  const { page, sandbox } = await takePhone({ path: 'about:blank' });
  await page.route('https://elsewhere.example', (route) => route.fulfill({ contentType: 'text/html' }));
  await page.goto('https://elsewhere.example');
  // Listening starts before the page is opened, or the event could be missed.
  const opened = page.context().waitForEvent('page');
  // `void` keeps the window, which `Object.assign` returns, from being sent back as the result.
  // The handle stays in the page as `app`.
  await page.evaluate((app) => void Object.assign(window, { app: open(app) }), sandbox.url);
  const app = await opened;
  await app.getByRole('button', { name: 'Se connecter' }).waitFor();
  // The app is open, as its button has just shown, yet the handle calls it closed: the tie between
  // the two pages is cut.
  expect(await page.evaluate('app.closed')).toBe(true);
});

test('newcomers see the welcome page before the app has come, and nothing moves when it does', async () => {
  const { page } = await takePhone({ path: 'about:blank' });
  const sendCode = await holdCodeBack(page);
  const login = page.getByRole('button', { name: 'Se connecter' });
  // Locators search anew at each call, so the same function reads the early page first and later
  // the app's own elements.
  const look = () =>
    Promise.all([login, page.getByRole('heading').first()].map((it) => it.evaluate(readLook)));
  await login.waitFor();
  const early = await look();
  // An image has a natural width above 0 once it has loaded. Waiting for it makes sure that the
  // picture, too, is part of the early page before the app takes over.
  await expect
    .poll(() => page.locator('#welcome img').evaluate((it: HTMLImageElement) => it.naturalWidth))
    .toBeGreaterThan(0);
  sendCode();
  await page.locator('#welcome').waitFor({ state: 'detached' });
  // Place, size, colours and font must all match, for the button as well as the heading.
  await expect.poll(() => look()).toEqual(early);
  await expect.poll(() => page.evaluate(countJumps)).toBe(0);
});

/** Runs in the page: how often something has moved so far, the splash included. */
function countJumps(): Promise<number> {
  return new Promise((resolve) => {
    // `buffered` also delivers shifts from before the observer existed.
    new PerformanceObserver((list) => resolve(list.getEntries().length)).observe({
      type: 'layout-shift',
      buffered: true,
    });
    // Without any shift the observer isn't called at all, so the timer answers 0. If both come,
    // the first one counts.
    setTimeout(() => resolve(0), 300);
  });
}

test('a tap that comes before the app counts', async () => {
  const { page } = await takePhone({ path: 'about:blank' });
  const sendCode = await holdCodeBack(page);
  await page.getByRole('button', { name: 'Se connecter' }).tap();
  // The tap has been taken up while the code is still held back. No second tap follows below, so
  // the app must remember this one.
  await page.getByText('Yondo', { exact: true }).waitFor();
  sendCode();
  await page.getByLabel('Numéro Corvane').waitFor();
});

/** Starts the app, whose code comes when the returned function is called. */
async function holdCodeBack(page: Page): Promise<() => void> {
  let send = () => {};
  // The promise runs its function at once, so `send` is the real one long before it is returned.
  const isSent = new Promise<void>((resolve) => {
    send = resolve;
  });
  await page.route('**/assets/app-*.js', async (route) => {
    // Requests that match later wait for the same promise and pass straight through once it is
    // settled.
    await isSent;
    await route.continue();
  });
  // Waiting for the full load could hang for good, as the held script is released by the caller,
  // who gets the means to do so after this line.
  await page.goto('/', { waitUntil: 'commit' });
  return send;
}

/** Runs in the page: where something stands, and how. */
function readLook(element: Element) {
  const { x, y, width, height } = element.getBoundingClientRect();
  const { color, backgroundColor, font } = getComputedStyle(element);
  // Plain values, because live objects such as the computed style don't survive the way out of the
  // page.
  return { x, y, width, height, color, backgroundColor, font };
}

test('a configuration without an address stops the start and names what is missing', async () => {
  const { page, close } = await openApp({ path: 'about:blank' });
  await page.route('**/app.json', (route) => route.fulfill({ json: { apiUrl: '/api' } }));
  await page.goto('/');
  await page.getByRole('link', { name: 'Réessayer' }).waitFor();
  // With the `s` flag the dots also match line breaks, so the message may span several lines.
  await page.getByText(/Yondo can’t start right now.*prod\/app\.json.*"baseUrl"/s).waitFor();
  // The failed start also comes out when the app is closed; expecting it here keeps it from
  // failing the test.
  await expect(close()).rejects.toThrow('baseUrl');
});

test('what the operator changes in the configuration holds from the next start on, and at once if it can', async () => {
  const { page } = await takePhone({ as: '71000001', isInstalled: true });
  await page.evaluate(() => navigator.serviceWorker.ready);
  await page.route('**/app.json', async (route) => {
    const answer = await route.fetch();
    // The true answer with one value changed, so nothing else can explain a difference.
    await route.fulfill({ response: answer, json: { ...(await answer.json()), versionName: 'YONDO 9' } });
  });
  // The version travels in a header of the app's calls, which shows that the new configuration is
  // in use without looking at the page.
  const renewed = page.waitForRequest((call) => call.headers().__app_version_name__ === 'YONDO 9');
  await page.goto('/home/');
  await renewed;
  // Lets a handler that is still fetching finish before the page goes away.
  await page.unrouteAll({ behavior: 'wait' });
});

test('"back" means the same to the phone as to the app', async () => {
  const { page } = await takePhone();
  const login = page.getByRole('heading', { name: 'Connectez-vous' });
  const welcome = page.getByRole('heading', { name: 'Payez d’un geste' });

  await page.getByRole('button', { name: 'Se connecter' }).tap();
  await login.waitFor();
  await page.goBack();
  await welcome.waitFor();
  // After going back there is nothing ahead: the customer stays on the welcome page.
  await page.goForward();
  await page.waitForURL('**/welcome');

  await page.getByRole('button', { name: 'Se connecter' }).tap();
  await page.waitForURL('**/login');
  // A reload wipes what the app has in memory, so the way back must still be right without it.
  await page.reload();
  await login.waitFor();
  await page.goBack();
  await welcome.waitFor();
});

test('address and "back" follow the app although the browser has refused one of its steps', async () => {
  const { page } = await takePhone({ as: '71000001' });
  await tap(page, 'Boutique');
  await tap(page, 'Chercher un article');
  await page.waitForURL('**/global-search');
  await page.evaluate(refuseNextStep);
  // The browser refuses this step back, yet the address has to arrive at the shop.
  await tap(page, 'Retour');
  await page.waitForURL(/\/marketplace\/?$/);
  await tap(page, 'Ma ligne');
  await page.waitForURL('**/telco/**');
  // Two more steps back, through the shop to home, show that the refusal has left no surplus entry
  // behind.
  await page.goBack();
  await page.waitForURL(/\/marketplace\/?$/);
  await page.goBack();
  await page.getByText('Bonjour Naledi').waitFor();
});

test('address and "back" follow the app although browsers keep only the last fifty steps', async () => {
  const { page } = await takePhone({ as: '71000001', path: 'about:blank' });
  const follow = await catchLinks(page);
  await page.goto('/home/');
  await page.getByText('Bonjour Naledi').waitFor();
  // With home and 55 settings pages, the history outgrows fifty entries and the one for home drops
  // out. Each address is awaited, so that each step counts.
  for (let step = 1; step <= 55; step++) {
    await follow(`/settings?step=${step}`);
    await page.waitForURL(`**/settings?step=${step}&**`);
  }
  await follow('/marketplace/');
  await tap(page.getByRole('navigation'), 'Accueil');
  await page.waitForURL(/\/home\/?$/);
  await tap(page, 'Ma ligne');
  await page.waitForURL('**/telco/**');
  // Home must lie directly beneath, not one of the many settings pages.
  await page.goBack();
  await page.waitForURL(/\/home\/?$/);
  await page.getByText('Bonjour Naledi').waitFor();
});

/** Runs in the page: as where another step is on its way. */
function refuseNextStep(): void {
  const { traverseTo } = Navigation.prototype;
  Navigation.prototype.traverseTo = () => {
    // Puts the original back at the first call, so just one step is refused.
    Navigation.prototype.traverseTo = traverseTo;
    // The Navigation API returns two promises; both fail here, as they do when a browser aborts a
    // step.
    const refusal = Promise.reject(new DOMException('Refused', 'AbortError'));
    return { committed: refusal, finished: refusal };
  };
}

test('the back gesture leaves a wait card alone', async () => {
  const { page, sandbox } = await takePhone();
  // Used on three pages in a row: welcome, number and code each have a button of this name.
  const submit = page.getByRole('button', { name: 'Se connecter' });
  await submit.tap();
  await page.getByLabel('Numéro Corvane').fill('71000001');
  await submit.tap();
  await typeSentCode(page, sandbox.world, '71000001');
  // Set just before the last tap, so that signing in gets this far and the wait card then stays.
  sandbox.world.faults.set('/wallet-manager/zmy/is-client', 'stall');
  await submit.tap();
  const card = page.getByText('Un instant…').first();
  await card.waitFor();
  await page.goBack();
  await page.waitForURL('**/login');
  // The address is still that of the login and the card is still there: the gesture has changed
  // neither.
  await expect.poll(() => card.isVisible()).toBe(true);
});

test('nothing lies beneath home after a sign-in, nor after a restart over a sheet', async () => {
  const { page, sandbox } = await takePhone({ path: 'about:blank' });
  await page.goto(sandbox.world.codes.loginLink('71000001'));
  await page.getByRole('button', { name: 'Choisir' }).tap();
  await page.getByRole('dialog').waitFor();
  // Reloaded while the sheet is open, so an entry made for the sheet could be left over.
  await page.reload();
  await page.getByText('Bonjour Naledi').waitFor();
  await page.goBack();
  // A single step back reaches the blank page the phone began with, so neither the login link nor
  // the sheet has left an entry.
  await page.waitForURL('about:blank');
});

test('nothing lies beneath home for whoever goes there from a page that was loaded anew', async () => {
  const { page } = await takePhone({ as: '71000001' });
  await page.getByRole('button', { name: 'Boutique' }).tap();
  await page.getByRole('button', { name: 'Chercher un article' }).tap();
  await page.waitForURL('**/global-search');
  await page.reload();
  await page.getByRole('button', { name: 'Retour' }).tap();
  await page.getByText('Bonjour Naledi').waitFor();
  // Polled, as the history may be tidied a little after home is visible.
  await expect.poll(() => page.evaluate('navigation.canGoBack')).toBe(false);
});

test('a page that the network has held back comes with a new start', async () => {
  const { page } = await takePhone({ path: 'about:blank' });
  // The welcome page soon fetches it by itself.
  await page.route('**/LoginPage-*.js', (route) => route.abort());
  await page.goto('/');
  await page.getByRole('button', { name: 'Se connecter' }).tap();
  const restart = page.getByRole('button', { name: 'Redémarrer' });
  await restart.waitFor();
  await page.unrouteAll();
  await restart.tap();
  // The restart leads to where the tap was meant to go, not back to the welcome page.
  await page.getByLabel('Numéro Corvane').waitFor();
});

test('the app starts without a network, from files alone: what the back end says is never kept with them', async () => {
  const { page } = await takePhone({ as: '71000001', isInstalled: true });
  await page.evaluate(() => navigator.serviceWorker.ready);
  // Gives the calls to the back end time to finish; looking earlier could miss an answer that is
  // kept late.
  await page.reload({ waitUntil: 'networkidle' });
  expect((await page.evaluate(readKeptPaths)).filter((path) => path.startsWith('/api/'))).toEqual([]);

  await page.context().setOffline(true);
  await page.reload();
  await page.getByText('Bonjour Naledi').waitFor();
  await page.getByRole('button', { name: 'Eau et électricité' }).waitFor();
});

test('an installed app leaves alone what the operator has laid beside it', async () => {
  const { page } = await takePhone({ as: '71000001', isInstalled: true });
  // `ready` promises an active worker; a controller means that it has this very page in hand.
  await page.waitForFunction(() => navigator.serviceWorker.controller);
  await page.route('**/march.html?*', (route) =>
    route.fulfill({ contentType: 'text/html', body: 'Sondage' }),
  );
  await page.goto('/surveys/march.html?who=71000001');
  // Were the worker to answer with the app's own page, this text would not appear.
  await sees(page, 'Sondage');
  await page.context().setOffline(true);
  // The dots make the last part look like a file name, but it is a page of the app, which has to
  // open even offline.
  await page.goto('/settings/favorites/FAVS.SERVICE.ZMY_TRANSFERT');
  await sees(page, 'Réessayer');
});

/** Runs in the page. */
async function readKeptPaths(): Promise<string[]> {
  const stores = await Promise.all((await caches.keys()).map((name) => caches.open(name)));
  const requests = await Promise.all(stores.map((store) => store.keys()));
  // Host and query are dropped, so "/api/x?y=1" under any host becomes "/api/x" and can be
  // compared by its beginning.
  return requests.flat().map(({ url }) => new URL(url).pathname);
}

test('a link waits for the network, whichever part of the app that has held back', async () => {
  const { page } = await takePhone({ as: '71000001', path: '' });
  await page.route('**/rootModule-*.js', (route) => route.abort());
  await page.goto('/handle/transfert?amount=500');
  const restart = page.getByRole('button', { name: 'Redémarrer' });
  await restart.waitFor();
  await page.unrouteAll({ behavior: 'wait' });
  await restart.tap();
  // The amount of 500 has survived both the failure and the restart.
  await page.waitForURL('**/zmy/transfert/from-wallet/?amount=500&**');
});

test('a page whose code can’t be had leads home, where a missing part can be asked for again', async () => {
  const { page } = await takePhone({ as: '71000001', path: '' });
  // Two parts are missing: the page itself, and the QR card that home shows.
  await page.route(/\/(LastTransactionPage|QrCard)-/, (route) => route.abort());
  await page.goto('/zmy/last-transactions');
  await page.getByRole('button', { name: 'Retour' }).tap();
  await page.waitForURL(/\/home\/?$/);
  const restart = page.getByRole('button', { name: 'Redémarrer' });
  await restart.waitFor();
  // Makes sure that the restart button belongs to home and not to the failed page that has just
  // been left.
  await expect.poll(() => page.getByRole('button', { name: 'Retour' }).count()).toBe(0);
  await page.unrouteAll({ behavior: 'wait' });
  await restart.tap();
  await page.getByRole('heading', { name: 'Mon code QR' }).waitFor();
});
