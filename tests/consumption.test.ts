import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { DEMO_PIN } from '../sandbox/world/customers';
import { outside } from '../sandbox/world/Ledger';
import { sees, tap, typePin } from './support/fingers';
import { takePhone } from './support/takePhone';

const NALEDI = '71000001';
const THABO = '71000002';
const BOX = '3912345';
const EMPTY_BOX = '3912346';

test('what is left: at a glance, in full, and never a zero that is none', async () => {
  const { page, sandbox } = await takePhone({ as: THABO });
  sandbox.world.faults.set('/accountState', 'drop-before');
  await page.goto('/telco/');
  const tiles = page.getByRole('listitem').filter({ hasText: /^(Internet|Appels|SMS)/ });
  await expect
    .poll(() => tiles.allInnerTexts())
    .toEqual(Array(3).fill(expect.stringContaining('Pas disponible')));

  sandbox.world.faults.clear();
  await page.reload();
  await expect
    .poll(() => tiles.allInnerTexts())
    .toEqual([
      expect.stringMatching(/800 Mo\s+Jusqu’au/),
      expect.stringMatching(/20 min\s+Jusqu’au/),
      expect.stringMatching(/SMS\s+0\s+---/),
    ]);

  // What is known stays in sight while it is read anew.
  sandbox.world.faults.set('/accountState', 'stall');
  await tap(page, 'Voir tout');
  await sees(page, 'Forfait internet');
  await page.goBack();
  await expect.poll(() => tiles.first().innerText()).toContain('800 Mo');
  sandbox.world.faults.clear();
  await tap(page, 'Voir tout');
  await sees(page, 'Forfait internet');
  await sees(page, 'Pas de forfait en ce moment');

  // What was looked at last doesn't come in place of the mobile's balances.
  await tap(page, 'À la maison');
  await page.getByLabel('Numéro de la box').waitFor();
  sandbox.world.faults.set('/accountState', 'drop-before');
  await page.goBack();
  await tap(page, 'Voir tout');
  await page.getByRole('alert').first().waitFor();
  await page.getByText('800 Mo').last().waitFor();
  await expect.poll(() => page.getByText('Pas de forfait en ce moment').count()).toBe(0);
});

test('the applications: drawn, named, and for the days that the customer chooses', async () => {
  const { page } = await takePhone({ as: NALEDI, path: '/telco/suivi-conso/' });
  await tap(page, 'Mon internet par application');
  await sees(page, 'Ligne 71 00 00 01');
  const data = page.locator('section', { hasText: 'Internet utilisé' }).last();
  await expect.poll(() => data.locator('circle').count()).toBe(8);
  await expect.poll(() => data.getByRole('listitem').count()).toBe(5);
  await tap(page, 'TikTok 1,44 Go');
  await data.locator('strong', { hasText: '1,44' }).waitFor();
  await page.getByLabel('Du').press('Enter');
  await page.getByRole('dialog').getByRole('textbox').fill('01-02-2026');
  await tap(page, 'Confirmer');
  await tap(page, 'Chercher');
  await sees(page, 'Choisissez 8 jours au plus.');
});

test('lines at home: each number shows its own, and a month is started with the PIN of its box', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '/telco/suivi-conso/?s=RESIDENCE' });
  const calls = watchCalls(page, /quibo.*secret|activate/);
  await lookUp(page, BOX);
  await sees(page, '26 Go');
  await sees(page, 'Illimité');
  await lookUp(page, EMPTY_BOX);
  await sees(page, 'Il ne reste rien sur cette box.');
  await expect.poll(() => page.getByText('26 Go').count()).toBe(0);
  await lookUp(page, '3999999');
  await sees(page, 'Ce numéro n’est pas un numéro Corvane.');
  await page.goto('/telco/suivi-conso/fo');
  await page.getByLabel('Identifiant fibre').fill('kgosi.fibre ');
  await tap(page, 'Chercher');
  await sees(page, 'Quibo 20');
  sandbox.world.faults.set('/fo-info', [{ status: 500 }]);
  await tap(page, 'Chercher');
  await sees(page, 'Quelque chose n’a pas marché');
  await sees(page, 'Quibo 20');

  await page.goto('/telco/suivi-conso/?s=RESIDENCE');
  await lookUp(page, BOX);
  await page.getByRole('switch', { name: 'Démarrer le mois suivant' }).tap();
  await tap(page, 'Continuer');
  await page.getByRole('dialog').getByRole('button', { name: 'Continuer' }).tap();
  await typePin(page, '1111');
  await sees(page, 'Ce n’est pas le code secret de cette box.');
  expect(calls).toEqual(['/quibo/check-code-secret']);
  await typePin(page, DEMO_PIN);
  await sees(page, 'Le forfait 40 Go a démarré pour le mois suivant.');
  expect(calls.slice(1)).toEqual(['/quibo/check-code-secret', '/quibo/quibo/activate-pre-purchase']);
  expect(sandbox.world.box(BOX).monthsLeft).toBe(2);
  await tap(page.getByRole('dialog'), 'Fermer');
  await page.waitForURL('**/home**');
});

test('a box gets a bundle, paid from the airtime', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '/telco/corvane-internet/' });
  const { ledger, allowances } = sandbox.world;
  const airtime = { msisdn: NALEDI, wallet: 'TELCO' };
  ledger.transfer({ service: 'VOUCHER', from: outside('Corvane'), to: airtime, amount: 100 });
  await tap(page, 'Forfaits Nettora');
  const field = page.getByLabel('Numéro de la box');
  for (const [number, problem] of [
    ['3999999', 'Ce numéro n’a pas de box Nettora.'],
    [EMPTY_BOX, 'Pas de forfait pour cette box'],
  ] as const) {
    await field.fill(number);
    await tap(page, 'Continuer');
    await sees(page, problem);
  }
  // Nobody can buy what has no price yet: that is told, too.
  const { faults } = sandbox.world;
  faults.set('/services/NETTORA,DATA,HOME/tag', {
    status: 200,
    body: [{ id: 1, state: 'ENABLED', data: 'name:Nettora Pro' }],
  });
  await field.fill(BOX);
  await tap(page, 'Continuer');
  await sees(page, 'Pas de forfait ici pour le moment.');
  faults.clear();
  await tap(page, 'Changer');
  await field.fill(BOX);
  await tap(page, 'Continuer');
  await page.getByText('Nettora Lite').tap();
  await tap(page, 'Continuer');
  const sheet = page.getByRole('dialog', { name: 'Confirmez le paiement' });
  await sheet.getByText('Crédit', { exact: true }).tap();
  const purchase = page.waitForRequest(/purchase\/bundle/);
  await sheet.getByRole('button', { name: 'Continuer' }).tap();
  await sees(page, 'Achat réussi : Forfaits Nettora');
  await sees(page, '+267 391 23 45');
  expect((await purchase).postDataJSON()).toMatchObject({ receiver: { msisdn: BOX }, price: '120', pin: '' });
  expect(ledger.balance(airtime)).toBe(35.5);
  expect(allowances.of(BOX).find(({ resource }) => resource === 'homeData')?.left).toBe(46 * 1024 * 1024);
  await tap(page.getByRole('dialog'), 'Fermer');
  await page.waitForURL('**/telco/corvane-internet/**');
});

test('the account page opens behind the PIN; a line is added, used and taken away', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '/account/' });
  await page.getByRole('dialog').waitFor();
  await expect.poll(() => page.getByText('91000001').count()).toBe(0);
  await typePin(page, DEMO_PIN);
  await sees(page, '91000001');

  await tap(page, 'Ajouter une ligne');
  const sheet = page.getByRole('dialog', { name: 'Ajouter une ligne' });
  await sheet.getByLabel('Numéro à ajouter').fill('71-23-45-67');
  await tap(page, 'Continuer');
  const code = sheet.getByLabel('Code reçu par SMS sur cette ligne');
  await code.fill('0000');
  await tap(page, 'Continuer');
  await sees(page, 'Ce code est faux ou expiré.');
  await code.fill(sandbox.world.codes.of('71234567'));
  await tap(page, 'Continuer');
  await sees(page, 'La ligne a été ajoutée.');
  await closeDialog(page);

  sandbox.world.faults.set('/switch-to/71234567', {
    status: 400,
    message: 'CODE:X;MESSAGE:Ligne suspendue.',
  });
  await tap(page, '71 23 45 67');
  await tap(page, 'Oui');
  await sees(page, 'Ligne suspendue.');
  await closeDialog(page);
  // The line changes, and nobody hears of it.
  sandbox.world.faults.set('/switch-to/71234567', 'drop-after');
  await tap(page, '71 23 45 67');
  await tap(page, 'Oui');
  await page.waitForURL('**/home/**');
  await sees(page, '71 23 45 67');
  await page.goto('/telco/');
  await expect.poll(() => page.getByText('0', { exact: true }).count()).toBe(3);

  await page.goto('/account/');
  await typePin(page, DEMO_PIN);
  await tap(page, 'Retirer la ligne 71 00 00 04');
  await tap(page, 'Oui');
  await sees(page, 'La ligne a été retirée.');
  expect(sandbox.world.families.linesOf('71234567')).toEqual([NALEDI, BOX, '71234567']);
});

test('without a money account there is no PIN, and nothing that it would guard', async () => {
  const { page, sandbox } = await takePhone();
  await page.goto(sandbox.world.codes.loginLink('71000004'));
  await tap(page, 'Non');
  await page.waitForURL('**/home/**');
  await page.goto('/account/');
  await sees(page, 'Voulez-vous en ouvrir un ?');
  await tap(page, 'Non merci');
  await sees(page, 'Se déconnecter');
  await expect.poll(() => page.getByText('Code PUK').count()).toBe(0);
});

async function lookUp(page: Page, number: string): Promise<void> {
  await page.getByRole('textbox').first().fill(number);
  await tap(page, 'Chercher');
}

async function closeDialog(page: Page): Promise<void> {
  await page.getByRole('dialog').getByRole('button', { name: 'Fermer' }).tap();
}

/** The paths of some of the back end's calls, as they come. */
function watchCalls(page: Page, which: RegExp): string[] {
  const calls: string[] = [];
  page.on('request', (request) => {
    const path = new URL(request.url()).pathname.replace(/^\/api/, '');
    if (which.test(path)) calls.push(path);
  });
  return calls;
}
