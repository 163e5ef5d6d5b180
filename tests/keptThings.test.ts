import type { Page } from 'playwright-core';
import { expect, test, vi } from 'vitest';
import { DEMO_PIN } from '../sandbox/world/customers';
import { sees, tap, typeDigits, typePin } from './support/fingers';
import { holdAnswer } from './support/holdAnswer';
import { signOut } from './support/signOut';
import { takePhone } from './support/takePhone';

const NALEDI = '71000001';
const THABO = '71000002';
const TO_THABO = '/zmy/transfert/from-wallet/?to=%2B26771000002&amount=20';

test('a phone without room for anything new still takes the right PIN, after a restart too', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI });
  await page.addInitScript(fillStorage);
  for (const visit of [1, 2]) {
    await page.reload();
    await tap(page, 'Afficher le solde : Corvane Money');
    await typePin(page, DEMO_PIN);
    await sees(page, /^2\s217,60\sP$/);
    expect(sandbox.world.customer(NALEDI).wrongPins, `visit ${visit}`).toBe(0);
  }
});

test('money goes, and its end is told, while the phone’s storage hangs', async () => {
  const { page } = await takePhone({ as: NALEDI, path: TO_THABO });
  await sees(page, 'Thabo Moeti');
  await page.evaluate(holdStorage);
  await tap(page, 'Continuer');
  await tap(page.getByRole('dialog'), 'Continuer');
  await typePin(page, DEMO_PIN);
  await sees(page, 'Argent envoyé');
  await sees(page, /^2\s196,60\sP$/);
});

test('a customer whom a slow storage keeps from the start goes on where they were as soon as it answers', async () => {
  const { page } = await takePhone({ as: NALEDI, path: '/account/' });
  await sees(page, 'Naledi Kgosi');
  const other = await page.context().newPage();
  await other.goto('/assets/i18n/fr.json');
  await other.evaluate(holdStorage);
  const starts: unknown[] = [];
  page.on('domcontentloaded', (start) => starts.push(start));
  await page.clock.install();
  await page.reload();
  await sees(page, 'Ce téléphone est lent à répondre');
  await page.clock.fastForward(60_000);
  await page.waitForTimeout(500);
  await other.close();
  await sees(page, 'Naledi Kgosi');
  expect(new URL(page.url()).pathname).toBe('/account/');
  expect(starts).toHaveLength(1);
});

test('newcomers whose browser never answers read that it isn’t fit for the app', async () => {
  const { page } = await takePhone({ path: 'about:blank' });
  await page.addInitScript(() => {
    IDBFactory.prototype.open = () => new EventTarget() as IDBOpenDBRequest;
  });
  await page.clock.install();
  await page.goto('/');
  await tap(page, 'Se connecter');
  await page.clock.fastForward(10_000);
  await sees(page, 'Ce téléphone est lent à répondre');
  await page.clock.fastForward(20_000);
  await sees(page, 'essayez un autre navigateur');
});

test('whoever goes back to this release after a newer one is signed in, and learns of a payment that was under way', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: TO_THABO });
  sandbox.world.faults.set('/wallet-manager/transaction/zmy/p2p', 'stall-after');
  await sees(page, 'Thabo Moeti');
  await tap(page, 'Continuer');
  await tap(page.getByRole('dialog'), 'Continuer');
  await typePin(page, DEMO_PIN);
  await vi.waitFor(() => expect(sandbox.world.ledger.history(NALEDI)[0]).toMatchObject({ amount: 20 }));

  await page.goto('/assets/i18n/fr.json');
  await page.evaluate(raiseDatabase);
  await page.goto('/');
  await sees(page, 'Bonjour Naledi');
  await sees(page, /nous ne savons pas si l’opération est passée \(20\sP/);
});

test('who clears the browser’s data while the app is open still learns of a payment that it was closed over', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: TO_THABO });
  await sees(page, 'Thabo Moeti');
  await clearBrowserData(page, sandbox.url);
  sandbox.world.faults.set('/wallet-manager/transaction/zmy/p2p', 'stall-after');
  await tap(page, 'Continuer');
  await tap(page.getByRole('dialog'), 'Continuer');
  await typePin(page, DEMO_PIN);
  await vi.waitFor(() => expect(sandbox.world.ledger.history(NALEDI)[0]).toMatchObject({ amount: 20 }));

  await page.goto('/');
  await signIn(page, sandbox.world.codes.loginLink(NALEDI), 'Naledi');
  await sees(page, /nous ne savons pas si l’opération est passée \(20\sP/);
});

test('the app gives way to a newer release, and remembers the next customer all the same', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI });
  const newer = await page.context().newPage();
  await newer.goto('/assets/i18n/fr.json');
  await newer.evaluate(raiseDatabase);
  await signOut(page);
  await signIn(page, sandbox.world.codes.loginLink(THABO), 'Thabo');

  await clearBrowserData(page, sandbox.url);
  await signOut(page);
  await signIn(page, sandbox.world.codes.loginLink(NALEDI), 'Naledi');
  await page.reload();
  await sees(page, 'Bonjour Naledi');
});

test('whoever signs in elsewhere in the browser is signed in everywhere, and "back" leads to no sign-in', async () => {
  const { page, sandbox } = await takePhone();
  await tap(page, 'Se connecter');
  const number = page.getByLabel('Numéro Corvane');
  await number.waitFor();
  await page.reload();
  await number.fill(NALEDI);
  await tap(page, 'Se connecter');
  await page.getByLabel('Code reçu par SMS').waitFor();

  const other = await page.context().newPage();
  await signIn(other, sandbox.world.codes.loginLink(NALEDI), 'Naledi');
  await sees(page, 'Bonjour Naledi');
  await expect.poll(() => page.evaluate('navigation.canGoBack')).toBe(false);
  await page.goto('/login');
  await sees(page, 'Bonjour Naledi');
  expect(sandbox.world.sessions.size).toBe(1);
});

test('another line of the same customer starts without a trace of the former one', async () => {
  const { page } = await takePhone({ as: NALEDI });
  await tap(page, 'Afficher le solde : Corvane Money');
  await typePin(page, DEMO_PIN);
  await sees(page, /^2\s217,60\sP$/);
  await sees(page, /12\s500 points/);
  await changeLine(page, '71 00 00 01', '71 00 00 04');
  await sees(page, 'Bonjour Kabo');
  await sees(page, 'Pas encore de points');

  // The app is closed before it learns that the line has changed.
  const isChanged = new Promise<unknown>((resolve) => {
    void page.route('**/switch-to/*', (route) => resolve(route.fetch()));
  });
  await changeLine(page, '71 00 00 04', '71 00 00 01');
  await isChanged;
  await page.reload();
  await sees(page, 'Bonjour Naledi');
  await tap(page, 'Afficher le solde : Corvane Money');
  await sees(page, /^Entrez votre code secret$/);
});

async function clearBrowserData(page: Page, origin: string): Promise<void> {
  const phone = await page.context().newCDPSession(page);
  await phone.send('Storage.clearDataForOrigin', { origin, storageTypes: 'all' });
}

test('who changes the line in another tab still learns what has become of the money', async () => {
  const { page, sandbox } = await takePhone({
    as: NALEDI,
    path: '/zmy/transfert/from-wallet/?to=%2B26771000002&amount=100',
  });
  await sees(page, 'Thabo Moeti');
  await tap(page, 'Continuer');
  await page.getByRole('dialog').getByRole('button', { name: 'Continuer' }).tap();
  await typeDigits(page);
  const answer = await holdAnswer(page, '**/transaction/zmy/p2p');
  await tap(page, 'OK');
  await sees(page, 'Opération en cours…');

  const other = await page.context().newPage();
  await other.goto('/home/');
  await tap(other, /71 00 00 01/);
  await other
    .getByRole('dialog')
    .getByRole('button', { name: /71 00 00 04/ })
    .tap();
  await tap(other, 'Oui');
  await sees(other, 'Bonjour Kabo');
  answer('comes');
  await sees(page, 'Argent envoyé');
  // Now the tab follows the other one.
  const startsAnew = page.waitForEvent('load');
  await tap(page, 'Fermer');
  await startsAnew;
  await page.goto('/home/');
  await sees(page, 'Bonjour Kabo');
  expect(sandbox.world.ledger.history(NALEDI)[0]).toMatchObject({ amount: 100 });
});

async function changeLine(page: Page, from: string, to: string): Promise<void> {
  await tap(page, new RegExp(from));
  await tap(page, to);
  await tap(page, 'Oui');
}

async function signIn(page: Page, link: string, name: string): Promise<void> {
  await page.goto(link);
  await sees(page, `Bonjour ${name}`);
}

/** Runs in the page: from then on the browser takes back whatever is written. */
function fillStorage(): void {
  const { put } = IDBObjectStore.prototype;
  IDBObjectStore.prototype.put = function (...written) {
    const request = put.apply(this, written);
    this.transaction.abort();
    return request;
  };
}

/** Runs in the page: from then on nothing else can be read there or written. */
function holdStorage(): void {
  indexedDB.open('yondo').onsuccess = ({ target }) => {
    const rows = (target as IDBOpenDBRequest).result.transaction('values', 'readwrite').objectStore('values');
    const hold = () => {
      rows.get('').onsuccess = hold;
    };
    hold();
  };
}

/** Runs in the page, as the start of a release with another table. */
function raiseDatabase(): Promise<void> {
  const request = indexedDB.open('yondo', 2);
  request.onupgradeneeded = () => request.result.createObjectStore('more');
  return new Promise((resolve, reject) => {
    request.onsuccess = () => {
      request.result.close();
      resolve();
    };
    request.onerror = () => reject(request.error);
  });
}
