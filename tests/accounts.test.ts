import { expect, test } from 'vitest';
import { DEMO_PIN } from '../sandbox/world/customers';
import { MAIN_WALLET } from '../sandbox/world/Ledger';
import { catchLinks } from './support/catchLinks';
import { sees, tap, typePin } from './support/fingers';
import { holdAnswer } from './support/holdAnswer';
import { takePhone } from './support/takePhone';

const NALEDI = '71000001';

test("money that an agent pays out is gone from the balance and stands in the customer's history", async () => {
  const { page, sandbox } = await takePhone();
  const { world } = sandbox;
  // The phone's clock is a year behind: the withdrawal is good all the same.
  world.minutesAhead = 365 * 24 * 60;
  const before = world.ledger.balance({ msisdn: NALEDI, wallet: MAIN_WALLET });
  world.startWithdrawal(NALEDI, 150);
  const other = world.startWithdrawal(NALEDI, 60);
  await page.goto(world.codes.loginLink(NALEDI));

  await sees(page, 'Confirmez-vous ce retrait ?');
  await sees(page, /s’annule dans\s1\d\smin/);
  await tap(page, 'Confirmer');
  await typePin(page, DEMO_PIN);
  await sees(page, 'Retrait confirmé');
  await tap(page, 'Fermer');
  expect(world.withdrawals).toEqual([other]);

  await sees(page, /^60\sP$/);
  await tap(page, 'Ignorer');
  expect(world.withdrawals).toEqual([other]);

  await tap(page, 'Afficher le solde : Corvane Money');
  await typePin(page, '1111');
  await sees(page, 'Code secret incorrect. Attention');
  await typePin(page, DEMO_PIN);
  const left = world.ledger.balance({ msisdn: NALEDI, wallet: MAIN_WALLET });
  expect(left).toBeCloseTo(before - 154, 10);
  await sees(
    page,
    new RegExp(`^${left.toLocaleString('fr', { minimumFractionDigits: 2 }).replace(/\s/g, '\\s')}\\sP$`),
  );

  await tap(page, /Dernières opérations/);
  await sees(page, /^-\s150\sP$/);
});

test('a history that never comes holds up no payment, and a pad left for another page is asked for there', async () => {
  const { page } = await takePhone({ as: NALEDI, path: '' });
  const followLink = await catchLinks(page);
  await page.goto('/home/');
  await tap(page, 'Afficher le solde : Corvane Money');
  await sees(page, 'Voir mes soldes');
  await followLink('/zmy/last-transactions');
  const pad = page.getByRole('dialog');
  await pad.getByText('Mes opérations').waitFor();
  await expect.poll(() => pad.count()).toBe(1);
  await typePin(page, DEMO_PIN);
  await sees(page, /Transfert à Thabo Moeti/);

  await page.route('**/last-n-transactions*', () => {});
  await page.goBack();
  const asked = page.waitForRequest('**/last-n-transactions*');
  await tap(page, /Dernières opérations/);
  await asked;
  await page.goBack();
  await page.getByText('Envoyer de l’argent').first().tap();
  await page.getByText('Thabo Moeti').filter({ visible: true }).first().tap();
  await tap(page, '50 P');
  await tap(page, 'Continuer');
  await tap(pad, 'Continuer');
  await typePin(page, DEMO_PIN);
  await sees(page, 'Argent envoyé');
});

test('a past transfer has a receipt to share and can be sent again; all of them make a statement', async () => {
  const { page } = await takePhone({ as: NALEDI, path: '/zmy/last-transactions' });
  await typePin(page, DEMO_PIN);
  await tap(page, 'Relevé d’opérations');
  await page.getByRole('img', { name: /Corvane Money.*Transfert à Thabo Moeti/ }).waitFor();
  await page.goBack();

  await tap(page, /Transfert à Thabo Moeti/);
  const download = page.waitForEvent('download');
  await tap(page, 'Partager le reçu');
  expect((await download).suggestedFilename()).toMatch(/^recu_MP\d+\.png$/);
  await tap(page, 'Refaire');
  await sees(page, 'Thabo Moeti');
  await expect.poll(() => page.getByRole('textbox', { name: 'Montant' }).inputValue()).toBe('75');
});

test('who is paid each month shows after the PIN only, and whatever ails the history', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '' });
  sandbox.world.faults.set('/wallet-manager/last-n-transactions', { status: 400, message: 'Plus tard' });
  await page.goto('/zmy/last-transactions?segment=RECURRENT');
  const payee = page.getByText('Botswana Power').first();
  await typePin(page, '1111');
  await sees(page, 'Code secret incorrect');
  expect(await payee.isVisible()).toBe(false);
  await tap(page.getByRole('dialog'), 'Retour');
  await page.waitForURL('**/home/**');

  await page.goto('/zmy/last-transactions');
  await typePin(page, DEMO_PIN);
  await sees(page, 'Plus tard');
  await page.getByText('Automatiques').tap();
  await typePin(page, DEMO_PIN);
  await payee.waitFor();
});

test('an automatic payment that was stopped on another phone leaves the list once that is told', async () => {
  const path = '/zmy/last-transactions/?segment=RECURRENT';
  const { page, sandbox } = await takePhone({ as: NALEDI, path });
  await typePin(page, DEMO_PIN);
  await page.getByText('Botswana Power').tap();
  const failToStop = async (reason: string) => {
    await tap(page, 'Arrêter ce paiement');
    await typePin(page, DEMO_PIN);
    await sees(page, reason);
    const listed = page.waitForResponse('**/auto-debit/mandates');
    await tap(page, 'Fermer');
    await listed;
  };
  const refusal = { status: 400, message: 'CODE:X;MESSAGE:Plus tard' };
  sandbox.world.faults.set('/auto-debit/mandates/delete', [refusal]);
  await failToStop('Plus tard');

  sandbox.world.customer(NALEDI).stoppedPayments = ['AD1001'];
  await failToStop('déjà arrêté');
  await page.getByText('Botswana Power').first().waitFor({ state: 'detached' });
  await sees(page, 'Moeti Assurances');
});

test('a link to the money pages leads a customer without an account home, and offers one', async () => {
  const { page, sandbox } = await takePhone();
  await page.goto(sandbox.world.codes.loginLink('71000004'));
  await tap(page, 'Non');
  await page.waitForURL('**/home/**');
  await page.goto('/zmy/last-transactions');
  await tap(page, 'Non merci');
  await sees(page, 'Bonjour Kabo');

  // Whether there is one by now isn't known at once; the tap counts all the same.
  const answer = await holdAnswer(page, '**/zmy/is-client?*');
  await page.reload();
  await tap(page, 'Envoyer de l’argent');
  await sees(page, 'Un instant');
  answer('comes');
  await tap(page, 'Non merci');

  // On a slow network the next tap comes before the offer, which is still on its way: one is enough.
  const offer = await holdAnswer(page, '**/proposeMoneyAccount-*.js');
  await page.goto('/zmy/last-transactions');
  await tap(page, 'Envoyer de l’argent');
  await page.waitForTimeout(500);
  offer('comes');
  await tap(page, 'Non merci');
  await expect.poll(() => page.getByRole('dialog').count()).toBe(0);

  // Without the network nobody could tell why home is there again.
  await page.route('**/proposeMoneyAccount-*.js', (route) => route.abort());
  await page.goto('/zmy/last-transactions');
  await sees(page, 'Redémarrer');
});

test('an agent’s withdrawal costs what was agreed, and one that was refused is asked about again', async () => {
  const { page, sandbox } = await takePhone();
  const { world } = sandbox;
  const main = { msisdn: NALEDI, wallet: MAIN_WALLET };
  const before = world.ledger.balance(main);
  await page.route('**/api/tarifs', async (route) => {
    const response = await route.fetch();
    const prices = await response.json();
    prices.COUT.services.main.fees = [{ from: 1, to: 10_000, value: 1 }];
    await route.fulfill({ response, json: prices });
  });
  world.startWithdrawal(NALEDI, 1500);
  await page.goto(world.codes.loginLink(NALEDI));
  await sees(page, /^1\sP$/);
  await page.unroute('**/api/tarifs');
  const confirm = async () => {
    await tap(page, 'Confirmer');
    await typePin(page, DEMO_PIN);
  };
  await confirm();
  await sees(page, 'Les frais viennent de changer.');
  await tap(page, 'Fermer');
  expect(world.ledger.balance(main)).toBe(before);

  await sees(page, /^30\sP$/);
  world.faults.set('/wallet-manager/confirm-transaction', {
    status: 400,
    message: 'CODE:X;MESSAGE:Caisse vide',
  });
  await confirm();
  await sees(page, 'Caisse vide');
  await tap(page, 'Fermer');
  world.faults.clear();
  await tap(page, 'Money');
  await page.waitForURL('**/zmy/');
  await tap(page, 'Accueil');
  await confirm();
  await sees(page, 'Retrait confirmé');
  expect(before - world.ledger.balance(main)).toBeCloseTo(1530, 10);
});
