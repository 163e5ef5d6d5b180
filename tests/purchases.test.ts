import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { LINE_PIN } from '../sandbox/operator/appSettings';
import { DEMO_PIN } from '../sandbox/world/customers';
import type { World } from '../sandbox/world/World';
import { isInSight, sees, tap, typePin } from './support/fingers';
import { takePhone } from './support/takePhone';

const NALEDI = '71000001';
const DATA_PAGE = '/telco/buy-voice-data/buy-data';
const TOP_UP = '/telco/buy-voice-data/buy-voice';

test('from the line’s page to a data bundle of one’s own, paid with money', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '/telco/' });
  const spent = watchMoney(sandbox.world);
  const had = dataOf(sandbox.world, NALEDI);
  await page.getByRole('button', { name: 'Forfaits internet' }).first().tap();
  await tap(page, 'Internet');
  await page.getByText('71 00 00 01').tap();
  await tap(page, 'Pour une semaine');
  await page.getByText('1 Go', { exact: true }).tap();
  await tap(page, 'Continuer');
  // On a small phone the question lies beneath what is bought.
  await page.setViewportSize({ width: 320, height: 400 });
  const question = page.getByText('Depuis quel compte');
  await expect.poll(() => isInSight(question)).toBe(false);
  await tap(page.getByRole('dialog'), 'Continuer');
  await expect.poll(() => isInSight(question)).toBe(true);
  await sees(page, 'Choisissez un compte.');
  await confirm(page, 'Corvane Money');
  // On its side, too, a phone shows what has been typed.
  await page.setViewportSize({ width: 640, height: 340 });
  await expect.poll(() => isInSight(page.getByRole('dialog').locator('i').first())).toBe(true);
  await typePin(page, DEMO_PIN);
  await sees(page, 'Forfait acheté');
  await sees(page, /^MP\d+/);
  expect(spent()).toBe(25);
  expect(dataOf(sandbox.world, NALEDI) - had).toBe(1024 * 1024);
  // The button that led here is disabled by now.
  await tap(page, 'Fermer');
  await expect.poll(() => page.evaluate(() => document.activeElement?.ariaLabel)).toBe('Forfaits internet');
});

test('a bundle for a friend, paid from the airtime: no PIN, and no number that nobody could look up', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '/telco/buy-voice-data/pass-mix' });
  await page.getByLabel('Numéro ou nom').fill('+267 72 345 678');
  await tap(page, 'Continuer');
  await page.getByText('200 Mo').tap();
  await tap(page, 'Continuer');
  await confirm(page, 'Crédit');
  await sees(page, 'Forfait acheté');
  await expect.poll(() => page.getByText(/^MP\d+/).count()).toBe(0);
  expect(dataOf(sandbox.world, '72345678')).toBe(200 * 1024);
  expect(sandbox.world.ledger.balance({ msisdn: NALEDI, wallet: 'TELCO' })).toBe(40.5);
});

test('a number without offers is told so; after a lost connection the customer tries again', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: DATA_PAGE });
  const field = page.getByLabel('Numéro ou nom');
  await field.fill('71000007');
  await tap(page, 'Continuer');
  await sees(page, 'Ce numéro ne peut pas recevoir ces forfaits.');
  sandbox.world.faults.set('/services/DATA,BY_ZMY/tag', 'drop-before');
  await field.fill('71000002');
  await tap(page, 'Continuer');
  await page.getByRole('alert').first().waitFor();
  sandbox.world.faults.clear();
  await tap(page, 'Continuer');
  await sees(page, 'Choisissez un forfait');
});

test('the same airtime is bought twice only when the customer says so, and too much of it not at all', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '' });
  const spent = watchMoney(sandbox.world);
  const topUp = async (amount: string) => {
    await page.goto(`${TOP_UP}?to=71000002&amount=${amount}`);
    if (amount === '501') return;
    await confirm(page);
    await typePin(page, DEMO_PIN);
  };
  await topUp('20');
  await sees(page, 'Crédit acheté');
  await tap(page, 'Fermer');
  await topUp('20');
  await tap(page, 'Non');
  expect(spent()).toBe(20);
  await topUp('20');
  await tap(page, 'Oui, encore une fois');
  await sees(page, 'Crédit acheté');
  await tap(page, 'Fermer');
  expect(spent()).toBe(40);

  await topUp('501');
  await sees(page, 'Entrez un montant entre 2 P et 500 P.');
  sandbox.world.faults.set('/purchase-manager/purchase/credit', 'drop-after');
  await topUp('500');
  await sees(page, 'nous ne savons pas si l’opération est passée');
  expect(spent()).toBe(540);
});

test('airtime goes from line to line: to a mobile without a PIN, to a landline with that of the line', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '/telco/buy-voice-data/p2p-transfert' });
  const airtimeOf = (msisdn: string) => sandbox.world.ledger.balance({ msisdn, wallet: 'TELCO' });
  await page.getByLabel('Numéro ou nom').fill('71000002');
  await tap(page, 'Continuer');
  await tap(page, '5 P');
  await tap(page, 'Envoyer');
  await confirm(page);
  await sees(page, 'Crédit envoyé');
  expect([airtimeOf(NALEDI), airtimeOf('71000002')]).toEqual([30.5 + 20, 35.5 + 5]);
  await tap(page, 'Fermer');

  await page.goto(`${TOP_UP}?a=fix&to=3912345&amount=20`);
  await confirm(page, 'Crédit');
  await typePin(page, '1');
  await sees(page, 'Ce n’est pas le code secret de votre ligne.');
  await typePin(page, LINE_PIN);
  await sees(page, 'Crédit envoyé');
  expect([airtimeOf(NALEDI), airtimeOf('3912345')]).toEqual([30.5, 20]);
  await tap(page, 'Fermer');
  await page.reload();
  await sees(page, 'Recharger un fixe');
});

test('an advance: only what is on the screen is borrowed, and the next airtime pays it back', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '/telco/emergency' });
  const airtime = () => sandbox.world.ledger.balance({ msisdn: NALEDI, wallet: 'TELCO' });
  await page.getByText('500 P', { exact: true }).tap();
  await tap(page, 'Internet');
  await sees(page, 'Vous avez encore de l’internet.');
  await tap(page, 'Crédit');
  await page.getByRole('button', { name: 'Continuer', disabled: true }).waitFor();
  await page.getByText('500 P', { exact: true }).tap();
  await tap(page, 'Continuer');
  await page.getByRole('dialog').getByText('550 P', { exact: true }).waitFor();
  await confirm(page);
  await sees(page, 'Votre avance de crédit est là.');
  expect(airtime()).toBe(555.5);
  await tap(page, 'Fermer');
  await sees(page, 'Remboursez d’abord votre dernière avance.');

  await tap(page, 'Lire les conditions');
  await page.getByRole('link', { name: 'prochaine recharge' }).tap();
  await page.getByText('71 00 00 01').tap();
  await page.getByRole('textbox', { name: 'Montant' }).fill('100');
  await tap(page, 'Continuer');
  await confirm(page);
  await typePin(page, DEMO_PIN);
  await sees(page, 'Crédit acheté');
  expect(airtime()).toBe(105.5);
});

/** The last look, with the account that pays where there is a choice. */
async function confirm(page: Page, account?: string): Promise<void> {
  const sheet = page.getByRole('dialog', { name: 'Confirmez le paiement' });
  if (account) await sheet.getByText(account, { exact: true }).tap();
  await sheet.getByRole('button', { name: 'Continuer' }).tap();
}

function watchMoney({ ledger }: World): () => number {
  const balance = () => ledger.balance({ msisdn: NALEDI, wallet: '12' });
  const before = balance();
  return () => before - balance();
}

/** In kilobytes. */
function dataOf({ allowances }: World, msisdn: string): number {
  return allowances.of(msisdn).find(({ resource }) => resource === 'data')?.left ?? 0;
}
