import type { Page, Worker } from 'playwright-core';
import { expect, onTestFinished, test, vi } from 'vitest';
import { pushSender } from '../sandbox/push/PushSender';
import { sees, tap } from './support/fingers';
import { signOut } from './support/signOut';
import { takePhone } from './support/takePhone';

const NALEDI = '71000001';
const LESEDI = '71000003';
const ASKED = 'Confirmez-vous ce retrait ?';

test('a customer who allows it hears of a withdrawal while the app is closed, but not of how much; a tap asks about it', async () => {
  const { page, world, worker, push } = await takeReachablePhone();
  // A page beside the app can't show what the notification is about.
  await page.route('**/terms.html', (route) =>
    route.fulfill({ contentType: 'text/html', body: 'Conditions' }),
  );
  await page.goto('/terms.html');
  await expect.poll(() => worker.evaluate('findApps()')).toEqual([]);
  const { transactionId } = world.startWithdrawal(NALEDI, 50);
  await push();
  const shown = () => worker.evaluate('shown');
  const address = `/trx/${transactionId}`;
  await expect
    .poll(shown)
    .toMatchObject([{ title: 'Un retrait attend votre confirmation', tag: address, silent: false }]);
  expect(JSON.stringify(await shown()).replaceAll(address, '')).not.toMatch(/50|Retrait de/);
  await worker.evaluate('tapLast()');
  await expect.poll(() => worker.evaluate('opened')).toBe(address);

  await page.goto('/settings');
  await sees(page, 'Paramètres');
  await worker.evaluate('tapLast()');
  await sees(page, ASKED);
});

test('an app in sight tells by itself; what its own line has missed comes as a notification all the same', async () => {
  const { page, world, worker, push } = await takeReachablePhone();
  const shown = () => worker.evaluate('shown');
  world.startWithdrawal(NALEDI, 50);
  await sees(page, 'Un agent attend votre confirmation.');
  await push();
  // Browsers want to see one.
  await expect.poll(shown).toMatchObject([{ silent: true }]);
  await push({ identifier: 'missed', title: 'Bonjour\u202e', body: 'À samedi\u202e', language: 'fr' });
  await expect.poll(shown).toMatchObject([{}, { title: 'Bonjour', body: 'À samedi', silent: false }]);
});

test('a tab behind the one in sight says nothing of what that one has told, nor does anything after a sign-out', async () => {
  const { page, worker, push } = await takeReachablePhone();
  const staysSilent = async () => {
    await page.waitForTimeout(2500);
    expect(await worker.evaluate('shown')).toEqual([]);
  };
  await page.evaluate(async () => {
    const { active } = await navigator.serviceWorker.ready;
    const message = { identifier: 'heard twice', title: 'Bonjour', body: 'À samedi', language: 'fr' };
    for (const isTold of [false, true]) active?.postMessage({ ...message, isTold });
  });
  await staysSilent();
  // It is about to be shown for as long as the sign-out takes.
  await worker.evaluate('pause = () => new Promise((resolve) => { goOn = resolve; })');
  await push({ identifier: 'late', title: 'Naledi', body: '250 P sont dus', language: 'fr' });
  await expect.poll(() => worker.evaluate('typeof goOn')).toBe('function');
  await signOut(page);
  await worker.evaluate('goOn()');
  await staysSilent();
});

test('the next customer of the phone is asked anew, though the browser asks nobody twice', async () => {
  const { page, world } = await takeReachablePhone();
  await signOut(page);
  await page.goto(world.codes.loginLink(LESEDI));
  await tap(page, /^Mes messages/);
  const offer = page.getByRole('button', { name: /^Recevoir des alertes même quand Yondo est fermé/ });
  await offer.waitFor();
  expect(world.mailbox.closedPhones.of(LESEDI)).toEqual([]);
  await offer.tap();
  await expect.poll(() => world.mailbox.closedPhones.of(LESEDI)).toHaveLength(1);
  await offer.waitFor({ state: 'detached' });
});

/** `push` hands the app's worker what the sandbox has sent last, or something else. */
async function takeReachablePhone() {
  const send = vi.spyOn(pushSender, 'send').mockResolvedValue(true);
  onTestFinished(() => send.mockRestore());
  const { page, sandbox } = await takePhone({ isInstalled: true, path: 'about:blank' });
  const { world } = sandbox;
  await page.addInitScript(standInForBrowser);
  await page.goto(world.codes.loginLink(NALEDI));
  await tap(page, 'Mes messages (2)');
  await page.getByRole('button', { name: /^Recevoir des alertes même quand Yondo est fermé/ }).tap();
  await expect.poll(() => world.mailbox.closedPhones.of(NALEDI)).toHaveLength(1);
  expect(await page.getByText('Recevoir des alertes').count()).toBe(0);
  await tap(page, 'Retour');
  const [worker] = page.context().serviceWorkers() as [Worker];
  await worker.evaluate(standInForPhone);
  const deliver = await pushLine(page, sandbox.url);
  return { page, world, worker, push: (message = send.mock.lastCall?.[1]) => deliver(message) };
}

/** Runs in the page: the test browser has no maker's server, and asks nobody for permissions. */
function standInForBrowser(): void {
  Object.defineProperty(Notification, 'permission', { get: () => localStorage.permission ?? 'default' });
  Notification.requestPermission = async () => {
    localStorage.permission = 'granted';
    return 'granted';
  };
  const subscription = { endpoint: 'https://push.example/phone' } as PushSubscription;
  PushManager.prototype.subscribe = async () => subscription;
}

/** Runs in the app's worker: the test browser shows no notifications, and nobody could tap them. */
function standInForPhone(): void {
  const shown: { title: string; data?: unknown }[] = [];
  const tapLast = () => {
    const notification = { ...shown.at(-1), close: () => {} };
    dispatchEvent(Object.assign(new Event('notificationclick'), { notification, waitUntil: () => {} }));
  };
  const scope = Object.assign(globalThis, { shown, tapLast, opened: '' }) as unknown as {
    opened: string;
    Clients: { prototype: object };
    WindowClient: { prototype: object };
  };
  ServiceWorkerRegistration.prototype.showNotification = async (title, options) => {
    shown.push({ title, ...options });
  };
  Object.assign(scope.WindowClient.prototype, { focus: async () => {} });
  Object.assign(scope.Clients.prototype, {
    openWindow: async (address: string) => {
      scope.opened = address;
    },
  });
}

/** The way on which browsers hand messages to the app's worker. */
async function pushLine(page: Page, origin: string): Promise<(message: unknown) => Promise<unknown>> {
  const devTools = await page.context().newCDPSession(page);
  const registrationId = new Promise<string>((resolve) => {
    devTools.on('ServiceWorker.workerRegistrationUpdated', ({ registrations: [first] }) => {
      if (first) resolve(first.registrationId);
    });
  });
  await devTools.send('ServiceWorker.enable');
  const worker = { origin, registrationId: await registrationId };
  return (message) =>
    devTools.send('ServiceWorker.deliverPushMessage', { ...worker, data: JSON.stringify(message) });
}
