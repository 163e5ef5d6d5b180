import type { Page } from 'playwright-core';
import { expect, onTestFinished, test } from 'vitest';
import { REMOTE_CONFIGURATION } from '../sandbox/operator/remoteConfiguration';
import { uniqueIdOf } from '../sandbox/push/keys';
import { startSandbox } from '../sandbox/startSandbox';
import { DEMO_PIN } from '../sandbox/world/customers';
import { drag, sees, tap, turnTo, typePin } from './support/fingers';
import { setValues } from './support/setValues';
import { takePhone } from './support/takePhone';

const NALEDI = '71000001';
const MESSAGES = 'main ul button';

test('a withdrawal is pushed to the phone, and confirmed among the messages', async () => {
  const sandbox = await startSandbox({ appFolder: process.env.YONDO_BUILD });
  onTestFinished(() => sandbox.close());
  const { world } = sandbox;
  // The sign-in can do without the id by which the push service knows the customer.
  world.faults.set('/userUniqueId', [{ status: 500 }]);
  const { page } = await takePhone({ sandbox, as: NALEDI });
  await tap(page, 'Mes messages (2)');
  await sees(page, 'Ce week-end, 1 Go offert');
  const { transactionId } = world.startWithdrawal(NALEDI, 50);
  await sees(page, 'Un agent attend votre confirmation.');
  await page.goBack();
  await tap(page, 'Ignorer');
  await tap(page, 'Mes messages (4)');

  const card = page.locator('section', { hasText: 'Retrait de 50 P chez l’agent 71 90 01 00' });
  await card.getByText(/s’annule dans\s19\smin\s\d+\ss/).waitFor();
  world.faults.set('/wallet-manager/confirm-transaction', {
    status: 400,
    message: 'CODE:X;MESSAGE:Caisse vide',
  });
  // One confirmation at a time: until the first has ended, the button takes no tap.
  const confirm = card.locator('button[aria-busy="false"]', { hasText: 'Confirmer' });
  world.faults.set('/wallet-manager/pending-transactions', { status: 500 });
  await confirm.tap();
  await typePin(page, DEMO_PIN);
  await sees(page, 'Caisse vide');
  await tap(page.getByRole('dialog'), 'Fermer');

  world.faults.clear();
  const sent = page.waitForRequest('**/confirm-transaction');
  await confirm.tap();
  await typePin(page, DEMO_PIN);
  expect((await sent).postDataJSON()).toMatchObject({
    txnId: transactionId,
    action: '0',
    fees: 0,
    amount: 50,
  });
  await sees(page, 'L’agent vous remet l’argent');
  await tap(page.getByRole('dialog'), 'Fermer');
  await page.waitForURL('**/home/**');
});

test('analytics and messages live of what customers do, which is told when they leave the app', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI });
  const { trackedEvents } = sandbox.world;
  await tap(page, 'Recherche');
  await page.getByPlaceholder('Chercher un service').waitFor();
  await turnTo(page, 'hidden');
  const user = uniqueIdOf(NALEDI);
  await expect.poll(() => trackedEvents.profiles.get(user)).toMatchObject({ firstName: 'Naledi' });
  await expect
    .poll(() => trackedEvents.all)
    .toContainEqual({
      service: 'analytics',
      user,
      name: 'screen_view',
      params: { screen_name: 'globalSearch', screen_class: 'GlobalSearchPage' },
    });
});

test('what somebody does right before the app is closed reaches the push service, too', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '' });
  // The line on which messages come.
  const isListening = page.waitForEvent('websocket');
  await page.goto('/marketplace/');
  await isListening;
  // What is asked for at the last moment has no time to be answered.
  await page.route('**/generate-key?*', (route) => route.abort());
  await turnTo(page, 'hidden');
  await page.goto('about:blank');
  const seen = () => sandbox.world.trackedEvents.all.map(({ service, name }) => `${service} ${name}`);
  await expect.poll(seen).toContain('analytics show_market_place_home_page');
  await expect.poll(seen).toContain('push show_market_place_home_page');
});

test('messages are read, ticked and deleted; what fails stays ticked', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '/notifications' });
  const { mailbox, faults } = sandbox.world;
  const messages = page.locator(MESSAGES);
  await expect.poll(() => messages.count()).toBe(27);
  await messages.first().tap();
  await sees(page, 'valable sept jours');
  await tap(page, 'Fermer');
  await expect.poll(() => mailbox.unreadOf(NALEDI)).toBe(1);

  await pressLong(page, 2);
  await messages.nth(3).tap();
  await tap(page, 'Supprimer');
  await page.getByRole('dialog').getByRole('button', { name: 'Annuler' }).tap();
  const [first] = mailbox.of(NALEDI).slice(2);
  faults.set(`/push/inbox/${mailbox.of(NALEDI)[3]?.identifier}`, { status: 500 });
  await tap(page, 'Supprimer');
  await page.getByRole('dialog').getByRole('button', { name: 'Supprimer' }).tap();
  await sees(page, 'Nous n’avons pas pu tout supprimer');
  await tap(page, 'Fermer');
  expect(mailbox.of(NALEDI)).not.toContain(first);
  await expect.poll(() => messages.count()).toBe(26);
  await expect.poll(() => page.locator('[aria-pressed=true]').count()).toBe(1);

  faults.clear();
  await tap(page, 'Retour');
  await expect.poll(() => page.locator('[aria-pressed=true]').count()).toBe(0);
  await pressLong(page, 1);
  await tap(page, 'Marquer comme lus');
  await expect.poll(() => mailbox.unreadOf(NALEDI)).toBe(0);

  const last = mailbox.of(NALEDI).at(-1);
  await pressLong(page, 25);
  const ticked = page.locator('[aria-pressed=true]');
  const top = async () => (await ticked.boundingBox())?.y ?? 0;
  const before = await top();
  const text = { fr: 'Nouveau', en: 'New' };
  for (let count = 0; count < 15; count++) {
    mailbox.push(NALEDI, { title: text, body: text, unread: false });
  }
  // Whoever reads far down stays there.
  await expect.poll(() => messages.count()).toBe(41);
  expect(await top()).toBeCloseTo(before, 0);
  // It lies beyond the pages that are loaded anew.
  await messages.first().scrollIntoViewIfNeeded();
  await drag(page.locator('main'), { down: 300 });
  await expect.poll(() => ticked.count()).toBe(0);
  await tap(page, 'Supprimer');
  await page.getByRole('dialog').getByRole('button', { name: 'Supprimer' }).tap();
  await expect.poll(() => mailbox.of(NALEDI)).not.toContain(last);
  await tap(page, 'Retour');
  await page.getByRole('button', { name: 'Mes messages', exact: true }).waitFor();
});

test('a message leads to what it is about; one that opens by itself waits until the customer is at home', async () => {
  setValues(REMOTE_CONFIGURATION, { AGENT_CASHOUT_AVAILABILITY: false });
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '' });
  const isListening = page.waitForEvent('websocket');
  await page.goto('/settings');
  await (await isListening).waitForEvent('framereceived');
  sandbox.world.startWithdrawal(NALEDI, 50);
  await page.getByRole('button', { name: /^Retrait de 50 P/ }).tap();
  await sees(page, 'Confirmez-vous ce retrait ?');
  await tap(page, 'Ignorer');
  sandbox.world.mailbox.showMessage(NALEDI, {
    title: { fr: 'Bienvenue', en: 'Welcome' },
    body: { fr: 'Yondo a fait peau neuve.', en: 'Yondo has a new look.' },
  });
  await page.waitForTimeout(500);
  await expect.poll(() => page.getByText('peau neuve').count()).toBe(0);
  await tap(page, 'Retour');
  await sees(page, 'peau neuve');
  await tap(page.getByRole('dialog'), 'Fermer');

  // Whoever has put the agent off finds the question among the messages.
  await tap(page, /^Mes messages/);
  await page.getByRole('button', { name: /^Non lu.*Retrait de 50 P/ }).tap();
  await sees(page, 'Confirmez-vous ce retrait ?');
});

async function pressLong(page: Page, index: number): Promise<void> {
  await page.locator(MESSAGES).nth(index).hover();
  await page.mouse.down();
  await page.locator('[aria-pressed=true]').first().waitFor();
  await page.mouse.up();
}
