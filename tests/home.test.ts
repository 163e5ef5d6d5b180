import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { DEMO_PIN } from '../sandbox/world/customers';
import { catchLinks } from './support/catchLinks';
import { sees, tap, turnTo, typePin } from './support/fingers';
import { holdAnswer } from './support/holdAnswer';
import { keptOnPhone } from './support/phoneMemory';
import { takePhone } from './support/takePhone';

const NALEDI = '71000001';
const SMALL_PHONE = { width: 360, height: 640 };

test('home leads everywhere, within reach of a thumb, and counts what is used', async () => {
  const { page } = await takePhone({ as: NALEDI });
  await page.setViewportSize(SMALL_PHONE);
  for (const name of ['Afficher le solde : Corvane Money', 'Envoyer de l’argent', 'Eau et électricité']) {
    await expect.poll(() => isInSight(page, name), { message: name }).toBe(true);
  }
  // Whatever keeps turning out of sight uses up the battery.
  await expect.poll(() => page.evaluate(countMotions)).toBe(0);

  const services = page.locator('section', { has: page.getByRole('heading', { name: 'Mes services' }) });
  await tap(page, 'Ma ligne');
  await page.waitForURL('**/telco/');
  await expect.poll(() => page.locator('nav:visible [aria-current]').innerText()).toBe('Ma ligne');
  await page.goBack();
  for (let use = 0; use < 2; use++) {
    await tap(page, 'Eau et électricité');
    await page.waitForURL('**/zmy/bills');
    await goBack(page);
    await page.waitForURL('**/home/');
  }
  const first = () => services.getByRole('button').nth(1).innerText();
  // It moves up while nobody can tap there.
  await expect
    .poll(() => keptOnPhone(page, 'nerio'))
    .toHaveProperty('shownServicesHOME.0', 'ZMY.SERVICES.BILLERS');
  expect(await first()).toBe('Forfaits internet');
  await tap(page, 'Ma ligne');
  await page.waitForURL('**/telco/');
  await page.goBack();
  await expect.poll(first).toBe('Eau et électricité');
});

test('the side menu tells why a service is closed', async () => {
  const { page } = await takePhone({ as: NALEDI });
  await tap(page, 'Menu');
  await tap(page, 'Sondage');
  await page.getByText('Le prochain sondage commence en mars.').waitFor();
  await tap(page, 'OK');
  await tap(page, 'Menu');
  await tap(page, 'Nos agences');
  await page.waitForURL('**/agencies/');
});

test('a link from outside opens its service, and back from there leads home', async () => {
  const { page } = await takePhone({ as: NALEDI, path: '/handle/transfert?amount=500' });
  await page.getByText('Thabo Moeti').tap();
  await expect.poll(() => page.getByRole('textbox', { name: 'Montant' }).inputValue()).toBe('500');
  await goBack(page);
  await page.waitForURL(/\/home\/?$/);
  await page.getByText('Bonjour Naledi').waitFor();
});

test('who taps an agent’s notification is asked, or told why not', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '' });
  const { world } = sandbox;
  const withdrawal = world.startWithdrawal(NALEDI, 50);
  const address = `/trx/${withdrawal.transactionId}`;
  world.faults.set('/wallet-manager/pending-transactions', 'drop-before');
  await page.goto(address);
  await page.getByText('Pas de réponse.').waitFor();
  world.faults.clear();
  await tap(page, 'Réessayer');
  await page.getByText('Confirmez-vous ce retrait ?').waitFor();

  withdrawal.date = new Date(world.now() - 25 * 60_000).toISOString();
  await page.goto(address);
  await page.getByText('Ce retrait a expiré. Demandez à l’agent de recommencer.').waitFor();
  await page.goto('/trx/CO1');
  await page.getByText('Ce retrait n’attend plus votre réponse.').waitFor();
});

test('home asks once about a withdrawal that an agent has started meanwhile', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI });
  const question = page.getByText('Confirmez-vous ce retrait ?');
  await tap(page, 'Money');
  await page.waitForURL('**/zmy/');
  sandbox.world.startWithdrawal(NALEDI, 50);
  await tap(page, 'Accueil');
  await question.waitFor();
  await tap(page, 'Ignorer');

  await tap(page, 'Money');
  const answered = page.waitForResponse('**/wallet-manager/pending-transactions');
  await tap(page, 'Accueil');
  await answered;
  await page.waitForTimeout(300);
  await expect.poll(() => question.count()).toBe(0);
});

test('home also asks about withdrawals of which no message could tell, and never again on its own after a refusal', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: 'about:blank' });
  const { world } = sandbox;
  const question = page.getByText('Confirmez-vous ce retrait ?');
  const isAsked = page.waitForResponse('**/wallet-manager/pending-transactions');
  let breakLine = () => {};
  await page.routeWebSocket('**/live', (line) => {
    line.connectToServer();
    breakLine = () => void line.close();
  });
  await page.goto('/home/');
  await isAsked;
  world.startWithdrawal(NALEDI, 50);
  await question.waitFor();
  world.faults.set('/wallet-manager/confirm-transaction', {
    status: 400,
    message: 'CODE:X;MESSAGE:Caisse vide',
  });
  await tap(page, 'Confirmer');
  await typePin(page, DEMO_PIN);
  await sees(page, 'Caisse vide');
  await tap(page, 'Fermer');

  const isAskedAgain = page.waitForResponse('**/wallet-manager/pending-transactions');
  breakLine();
  await isAskedAgain;
  await page.waitForTimeout(300);
  expect(await question.count()).toBe(0);

  await turnTo(page, 'hidden');
  const isListed = page.waitForResponse('**/wallet-manager/pending-transactions');
  breakLine();
  world.startWithdrawal(NALEDI, 60);
  await isListed;
  await page.waitForTimeout(300);
  // Nobody would see it before it has expired, or been answered elsewhere.
  expect(await question.count()).toBe(0);
  await turnTo(page, 'visible');
  for (const amount of [/^50\sP$/, /^60\sP$/]) {
    await sees(page, amount);
    await tap(page, 'Ignorer');
  }
  await question.waitFor({ state: 'detached' });
});

test('what home asks about is paid once, whichever way else leads to the question meanwhile', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: 'about:blank' });
  const question = page.getByText('Confirmez-vous ce retrait ?');
  const follow = await catchLinks(page);
  const { world } = sandbox;
  const { transactionId } = world.startWithdrawal(NALEDI, 50);
  const isListening = page.waitForEvent('websocket');
  await page.goto('/home/');
  await (await isListening).waitForEvent('framereceived');
  await question.waitFor();
  const text = { fr: 'Un agent attend', en: 'An agent waits' };
  world.mailbox.push(NALEDI, { title: text, body: text, payload: { id: String(transactionId) } });
  await tap(page, /^Un agent attend/);
  await follow(`/trx/${transactionId}`);
  await turnTo(page, 'hidden');
  await turnTo(page, 'visible');
  await tap(page, 'Confirmer');
  await typePin(page, DEMO_PIN);
  await sees(page, 'Retrait confirmé');
  await tap(page, 'Fermer');
  await page.waitForTimeout(500);
  expect(await page.getByRole('dialog').count()).toBe(0);
});

test('the payment code shows after the PIN, and another line has a home of its own', async () => {
  const { page } = await takePhone({ as: NALEDI });
  await tap(page, 'Afficher mon code');
  for (const digit of DEMO_PIN) await tap(page, digit);
  await tap(page, 'OK');
  await page.getByRole('img', { name: 'Mon code QR' }).waitFor();

  await page.getByText('71 00 00 01').tap();
  await tap(page, '71 00 00 04');
  await tap(page, 'Oui');
  await page.getByText('Bonjour Kabo').waitFor();
});

/** Runs in the page. */
function countMotions(): number {
  return document.getAnimations().filter(({ playState }) => playState === 'running').length;
}

async function goBack(page: Page): Promise<void> {
  await page.locator('header:visible').getByRole('button', { name: 'Retour' }).tap();
}

/** Without scrolling, and not beneath the bottom bar. */
async function isInSight(page: Page, name: string): Promise<boolean> {
  const place = await page.getByRole('button', { name, exact: true }).boundingBox();
  return place !== null && place.y + place.height < SMALL_PHONE.height - 60;
}

test('a name that the network has held back at the sign-in comes with the next look at home', async () => {
  const { page, sandbox } = await takePhone();
  sandbox.world.faults.set('/customers/full-data', 'drop-before');
  await page.goto(sandbox.world.codes.loginLink(NALEDI));
  await page.getByRole('heading', { name: 'Bonjour', exact: true }).waitFor();
  sandbox.world.faults.clear();
  await page.reload();
  await sees(page, 'Bonjour Naledi');
});

test('at a sign-in on a slow network the own code stays where it is, and a merchant still gets a colour of his own', async () => {
  const { page, sandbox } = await takePhone();
  const late = ['**/configs/home-profits', '**/is-client?**', '**/get-client-profils'];
  const answers = await Promise.all(late.map((path) => holdAnswer(page, path)));
  await page.goto(sandbox.world.codes.loginLink('71000002'));
  const code = page.getByRole('button', { name: 'Afficher mon code' });
  await code.scrollIntoViewIfNeeded();
  const before = await code.boundingBox();
  for (const answer of answers) answer('comes');
  await sees(page, 'Découvrez Netvo');
  expect(await code.boundingBox()).toEqual(before);
  const colour = () =>
    page.evaluate(() => document.documentElement.style.getPropertyValue('--color-primary'));
  await expect.poll(colour).toBe('#9c27b0');
});
