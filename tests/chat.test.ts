import type { Page } from 'playwright-core';
import { expect, onTestFinished, test } from 'vitest';
import { startSandbox } from '../sandbox/startSandbox';
import { sees, tap } from './support/fingers';
import { takePhone } from './support/takePhone';

const NALEDI = '71000001';

test('the assistant answers each question beneath it, in one session', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '/help/chatbot/' });
  const sent: { session: string; text: string }[] = [];
  page.on('request', (request) => {
    if (request.url().endsWith('/text-to-bot')) sent.push(request.postDataJSON());
  });
  await sees(page, 'je suis l’assistant de Corvane');
  // The first answer takes longer than the second.
  let release = () => {};
  const held = new Promise<void>((resolve) => {
    release = resolve;
  });
  await page.route('**/text-to-bot', async (route) => {
    if (route.request().postDataJSON().text === 'Combien de crédit ?') await held;
    await route.continue();
  });
  await say(page, '  Combien de crédit ? ');
  await say(page, 'Où est votre agence ?');
  await sees(page, 'Main Mall');
  release();
  await sees(page, 'de crédit et');
  await expect
    .poll(() => bubbles(page))
    .toMatchObject({
      1: 'Combien de crédit ?',
      2: expect.stringContaining('Il vous reste'),
      4: 'Où est votre agence ?',
      5: expect.stringContaining('Main Mall'),
    });
  expect(new Set(sent.map(({ session }) => session)).size).toBe(1);
  expect(sent[0]).toMatchObject({
    text: 'Combien de crédit ?',
    session: expect.stringMatching(/^.{36}-\d{1,3}$/),
  });

  sandbox.world.faults.set('/bot/text-to-bot', 'drop-before');
  await tap(page, 'Acheter un forfait');
  await sees(page, 'Je n’ai pas pu vous répondre.');
  sandbox.world.faults.clear();
  await page.unrouteAll();

  // The history comes when a question of this visit stands in it already, and one that was lost doesn't.
  let tell = () => {};
  await page.route('**/bot/messages', (route) => {
    tell = () => void route.continue();
  });
  await page.reload();
  sandbox.world.faults.set('/bot/text-to-bot', 'drop-before');
  await say(page, 'Bonjour');
  await sees(page, 'Je n’ai pas pu vous répondre.');
  sandbox.world.faults.clear();
  await say(page, 'Merci');
  await expect.poll(() => bubbles(page)).toHaveLength(4);
  await expect.poll(async () => (await bubbles(page)).at(-1)).not.toBe('...');
  tell();
  await sees(page, 'Main Mall');
  expect((await bubbles(page)).filter((text) => text === 'Merci')).toHaveLength(1);
});

test('somebody of customer care answers; a message that has not gone comes back to its field', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI });
  await tap(page, 'Menu');
  await tap(page, 'Service client');
  await sees(page, 'Bienvenue au service client');
  sandbox.world.faults.set('*', 'drop-before');
  await say(page, 'J’ai oublié mon code');
  await sees(page, 'Le service client ne répond pas');
  await expect.poll(() => page.locator('textarea').inputValue()).toBe('J’ai oublié mon code');
  await expect.poll(() => bubbles(page)).toHaveLength(1);
  sandbox.world.faults.clear();
  await tap(page, 'Envoyer');
  await sees(page, 'ici Boitumelo');
  await sees(page, 'Ne le dites à personne');

  await page.route('**/chat/messages', async (route) => {
    await route.fetch();
    await route.abort();
  });
  await say(page, 'Rien ne va plus');
  await sees(page, 'réponds ici dans l’heure');
  expect((await bubbles(page)).slice(-2)).toEqual([
    'Rien ne va plus',
    expect.stringMatching(/^Merci\. Je regarde/),
  ]);
  await expect.poll(() => page.locator('textarea').inputValue()).toBe('');
});

test('without the customer’s own id, or a line to the service, there is no thread', async () => {
  const sandbox = await startSandbox({ appFolder: process.env.YONDO_BUILD });
  onTestFinished(() => sandbox.close());
  sandbox.world.faults.set('/userUniqueId', { status: 500 });
  const { page } = await takePhone({ sandbox, as: NALEDI, path: '/help/dimelo' });
  await page.getByRole('button', { name: 'Réessayer' }).waitFor();
  await expect.poll(() => page.locator('textarea').count()).toBe(0);
  sandbox.world.faults.clear();
  await tap(page, 'Réessayer');
  await sees(page, 'Bienvenue au service client');
});

async function say(page: Page, text: string): Promise<void> {
  await page.locator('textarea').fill(text);
  await tap(page, 'Envoyer');
}

function bubbles(page: Page): Promise<string[]> {
  return page.locator('[role=log] p').allInnerTexts();
}
