import { expect, test } from 'vitest';
import { sees, tap } from './support/fingers';
import { takePhone } from './support/takePhone';

test('the assistant asks for what is missing, then opens the page with all of it', async () => {
  const { page, sandbox } = await takePhone({ as: 71000001, path: '/settings' });
  await page.getByRole('switch', { name: /Assistant vocal/ }).tap();
  await tap(page, 'Retour');
  await tap(page, 'Assistant');
  const field = page.getByPlaceholder('Écrivez ce que vous voulez');
  const say = async (text: string) => {
    await field.fill(text);
    await tap(page.getByRole('dialog'), 'Envoyer');
  };

  sandbox.world.faults.set('/ai/guess', 'drop-before');
  await say('acheter internet');
  await sees(page, 'Vérifiez votre connexion internet, puis réessayez.');
  sandbox.world.faults.clear();

  const sessions: boolean[] = [];
  page.on('request', (request) => {
    if (request.url().includes('/ai/guess')) sessions.push(request.url().includes('sessionId='));
  });
  await say('acheter internet');
  await sees(page, /Combien d’internet/);
  await say('1 Go');
  await page.waitForURL('**/buy-data?*');
  await sees(page, '18 P');
  expect(sessions).toEqual([false, true]);
});
