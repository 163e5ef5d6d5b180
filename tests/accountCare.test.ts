import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { DEMO_PIN } from '../sandbox/world/customers';
import { doubleTap, sees, tap, typePin } from './support/fingers';
import { signOut } from './support/signOut';
import { takePhone } from './support/takePhone';

const NALEDI = '71000001';
const LESEDI = '71000003';
const AMANTLE = '71000005';

test('a blocked customer opens the account again and gives it a new PIN; the old one is dead', async () => {
  const { page, sandbox } = await takePhone({ as: LESEDI });
  await tap(page, 'Menu');
  await tap(page, 'Mon compte Corvane Money');
  await tap(page, 'Débloquer mon compte');
  const answers = { prénom: 'Lesedi', nom: 'Tau', 'date de naissance': '28-02-1990' };
  for (const [question, answer] of Object.entries(answers)) {
    await page.getByLabel(`Votre ${question}`).selectOption(answer);
  }
  await page.getByLabel('Votre lieu de naissance').selectOption('Maun');
  await tap(page, 'Continuer');
  await sees(page, 'il vous reste 1 essai');
  await tap(page, 'Fermer');
  await page.getByLabel('Votre lieu de naissance').selectOption('Gaborone');
  await tap(page, 'Continuer');

  await tap(page, 'Changer mon code secret');
  await page.getByLabel('Code secret actuel', { exact: true }).fill(DEMO_PIN);
  await choosePin(page, '1357');
  await sees(page, 'Votre nouveau code secret est prêt');
  await tap(page, 'Fermer');

  await signOut(page);
  expect(sandbox.world.sessions.size).toBe(0);
  await page.goto(sandbox.world.codes.loginLink(LESEDI));
  await tap(page, 'Afficher le solde : Corvane Money');
  await typePin(page, DEMO_PIN);
  await sees(page, 'Code secret incorrect');
  await typePin(page, '1357');
  await page.getByRole('button', { name: 'Masquer le solde : Corvane Money' }).waitFor();
});

test('whoever follows a link to unblock an open account learns that it is open', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '' });
  sandbox.world.faults.set('/wallet-manager/unbar/info', {
    status: 400,
    message: 'CODE:X;MESSAGE:Rien à débloquer',
  });
  await page.goto('/handle/debloquer-compte');
  await sees(page, 'n’est pas bloqué');
  expect(await page.getByText('Répondez à quelques questions').count()).toBe(0);
});

test.each(['/account/', '/zmy/last-transactions'])(
  'a wrong PIN that closes the account leads to where it is opened again: %s',
  async (path) => {
    const { page, sandbox } = await takePhone({ as: AMANTLE, path });
    sandbox.world.customer(AMANTLE).wrongPins = 2;
    await typePin(page, '1111');
    await tap(page, 'Débloquer');
    await sees(page, 'Répondez à quelques questions');
    await page.waitForTimeout(500);
    await sees(page, 'Répondez à quelques questions');
  },
);

test('an account that the operator closes pays nothing from then on, and nobody stays signed in with it', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '' });
  const { faults, ledger, sessions } = sandbox.world;
  const movements = ledger.history(NALEDI).length;
  sandbox.world.customer(NALEDI).isBarred = true;
  // Without an answer nothing changes.
  faults.set('/wallet-manager/zmy/is-client', 'stall');
  await page.goto('/zmy/cashout');
  await page.getByLabel('Code de l’agent').fill('123456');
  await page.getByLabel('Montant').fill('50');
  await doubleTap(page, 'Continuer');
  await tap(page.getByRole('dialog'), 'Continuer');
  await typePin(page, DEMO_PIN);
  await sees(page, 'Aucun argent n’est parti');
  expect(ledger.history(NALEDI)).toHaveLength(movements);

  faults.clear();
  await page.goto('/home/');
  await sees(page, 'vous ne pouvez pas vous connecter');
  await page.waitForURL('**/welcome');
  expect(sessions.size).toBe(0);
});

async function choosePin(page: Page, pin: string): Promise<void> {
  await page.getByLabel('Nouveau code secret', { exact: true }).fill(pin);
  await page.getByLabel('Répétez le nouveau code secret', { exact: true }).fill(pin);
  await tap(page, 'Confirmer');
}

test('the operator’s PIN is replaced without being asked for again, by whoever has just typed it, and never guessed', async () => {
  const { page, sandbox } = await takePhone({ as: AMANTLE });
  const amantle = sandbox.world.customer(AMANTLE);
  amantle.pin = '9753';
  await page.goto('/zmy/transfert/from-wallet/?to=71000002&amount=20');
  await sees(page, 'Thabo Moeti');
  await doubleTap(page, 'Continuer');
  await tap(page.getByRole('dialog'), 'Continuer');
  await typePin(page, amantle.pin);
  await tap(page, 'Changer mon code secret');
  await sees(page, 'Votre compte a encore son premier code secret');
  await choosePin(page, '1357');
  await sees(page, 'Votre nouveau code secret est prêt');
  expect(amantle).toMatchObject({ pin: '1357', wrongPins: 0 });

  // Later somebody else may hold the phone: the notice has been closed, or the app has started anew.
  await page.goto('/home/');
  Object.assign(amantle, { pin: '9753', mustChangePin: true });
  const showBalance = async () => {
    await tap(page, 'Afficher le solde : Corvane Money');
    await typePin(page, amantle.pin);
  };
  const currentPin = page.getByLabel('Code secret actuel', { exact: true });
  await showBalance();
  await tap(page.getByRole('dialog'), 'Fermer');
  await tap(page, 'Menu');
  await tap(page, 'Mon compte Corvane Money');
  await tap(page, 'Changer mon code secret');
  await currentPin.waitFor();
  await page.goto('/home/');
  await showBalance();
  await tap(page, 'Changer mon code secret');
  await page.getByLabel('Nouveau code secret', { exact: true }).waitFor();
  expect(await currentPin.count()).toBe(0);
  await page.reload();
  await currentPin.waitFor();
});

test('a new PIN whose answer was lost is there at the next try, which costs nothing', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '/account/zmy/change-pin' });
  await page.getByLabel('Code secret actuel', { exact: true }).fill(DEMO_PIN);
  // Not only once: browsers may repeat a call whose connection breaks.
  sandbox.world.faults.set('/wallet-manager/change-pin', 'drop-after');
  await choosePin(page, '1357');
  await sees(page, 'nous ne savons pas');
  sandbox.world.faults.clear();
  await tap(page, 'Fermer');
  await tap(page, 'Confirmer');
  await sees(page, 'Votre nouveau code secret est prêt');
  expect(sandbox.world.customer(NALEDI)).toMatchObject({ pin: '1357', wrongPins: 0 });
});

test('what is wrong with an answer is seen above the keyboard', async () => {
  const { page } = await takePhone({ as: AMANTLE, path: '/account/zmy/change-pin' });
  // A small phone, of which the keyboard leaves this much.
  await page.setViewportSize({ width: 360, height: 350 });
  await page.getByLabel('Nouveau code secret', { exact: true }).fill('1357');
  const repeated = page.getByLabel('Répétez le nouveau code secret', { exact: true });
  await repeated.tap();
  await repeated.evaluate((it) => it.scrollIntoView({ block: 'end' }));
  await page.keyboard.type('2468');
  const problem = page.getByText('Les deux codes secrets sont différents');
  const bar = await page.getByRole('button', { name: 'Confirmer' }).boundingBox();
  await expect
    .poll(async () => {
      const box = await problem.boundingBox();
      return box && bar && box.y + box.height < bar.y;
    })
    .toBe(true);
});
