import { expect, test } from 'vitest';
import { sees, tap } from './support/fingers';
import { takePhone } from './support/takePhone';

const WHEEL = '/games/wheel-of-fortune';

test('the wheel stops where the back end has decided, and each code turns it once', async () => {
  const { page, sandbox } = await takePhone({ as: 71000001, path: WHEEL });
  const sent: string[] = [];
  page.on('request', (request) => {
    const [, call] = /jackpot\/(\w+\/(?:check|consume))/.exec(request.url()) ?? [];
    if (call) sent.push(call);
  });
  const question = page.getByRole('dialog', { name: /Jouer le code/ });
  const turns = () => page.getByRole('img', { name: /Roue/ }).evaluate((wheel) => wheel.style.rotate);

  sandbox.world.faults.set('/jackpot/WKND4185/check', {
    status: 400,
    message: 'CODE:PLAYED;MESSAGE:Déjà joué.',
  });
  await tap(page, 'Jouer (2)');
  await sees(page, 'Déjà joué.');
  await tap(page, 'Fermer');
  await expect.poll(() => turns()).toBe('');
  sandbox.world.faults.clear();

  await tap(page, 'Jouer (2)');
  await question.getByRole('button', { name: 'Jouer' }).tap();
  await sees(page, 'Vous avez gagné : 50 P de crédit');
  // The seventh of eight gifts is on top.
  expect(Number.parseFloat(await turns()) % 360).toBeCloseTo(360 - 6.5 * 45);
  await tap(page, 'Fermer');
  await tap(page, 'Jouer (1)');
  await question.getByRole('button', { name: 'Jouer' }).tap();
  await sees(page, 'Vous avez gagné : 1 Go');
  await tap(page, 'Fermer');
  await expect.poll(() => page.getByRole('button', { name: 'Jouer (0)' }).isDisabled()).toBe(true);
  const codes = ['WKND4185', 'KGSI2207'].flatMap((code) => [`${code}/check`, `${code}/consume`]);
  expect(sent).toEqual(['WKND4185/check', ...codes]);

  await tap(page, 'Mes codes');
  await sees(page, 'Vous n’avez pas de code à jouer.');
});

test('a link brings its own code, and a closed game sends the customer home', async () => {
  const { page, sandbox } = await takePhone({ as: 71000001, path: '/games/wof/KGSI-2207' });
  await sees(page, 'KGSI-2207');
  await tap(page, 'Jouer (2)');
  await page.getByRole('dialog').getByRole('button', { name: 'Jouer' }).tap();
  await sees(page, 'Vous avez gagné : 1 Go');

  sandbox.world.faults.set('/jackpot/available', { status: 200, body: { message: 'CLOSED' } });
  await page.goto(WHEEL);
  await sees(page, 'La roue de la fortune est fermée');
  await page.waitForURL(/\/home\/?$/);
});
