import { expect, test } from 'vitest';
import { catchLinks } from './support/catchLinks';
import { sees, tap } from './support/fingers';
import { keptOnPhone } from './support/phoneMemory';
import { takePhone } from './support/takePhone';

const NALEDI = '71000001';

test('language and colours change at once, and are still so after a restart', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, dark: true, path: '' });
  const isListening = page.waitForEvent('websocket');
  await page.goto('/home/');
  await (await isListening).waitForEvent('framereceived');
  await tap(page, 'Boutique');
  await sees(page, 'Radio solaire Pitso');
  await tap(page, 'Menu');
  await tap(page, 'Paramètres');
  await page.getByLabel('Langue').selectOption('English');
  // What the servers have told in French comes anew.
  await tap(page, 'Back');
  await sees(page, 'Pitso solar radio');
  await tap(page, 'Menu');
  await tap(page, 'Settings');
  await page.getByLabel('Light or dark').selectOption('Light');
  await page.getByRole('radio', { name: 'Blue' }).tap();
  const look = () =>
    page.evaluate(() => {
      const { dataset, lang, style } = document.documentElement;
      return [lang, dataset.mode, style.getPropertyValue('--color-primary')];
    });
  const chosen = ['en', 'light', '#2196f3'];
  await expect.poll(look).toEqual(chosen);
  sandbox.world.startWithdrawal(NALEDI, 50);
  await sees(page, 'An agent is waiting');

  await expect
    .poll(() => keptOnPhone(page, 'nerio'))
    .toMatchObject({
      settings: { language: 'en', darkMode: 'LIGHT', theme: expect.stringMatching(/blue/i) },
    });
  const asked = page.waitForRequest('**/api/**');
  await page.reload();
  await sees(page, 'Settings');
  await expect.poll(() => look()).toEqual(chosen);
  expect((await asked).headers().__zms_user_language__).toBe('en');
});

test('pages beneath the settings come back in the new language, with what the servers have written', async () => {
  const { page } = await takePhone({ as: NALEDI, path: 'about:blank' });
  const follow = await catchLinks(page);
  await page.goto('/help/faq/');
  await sees(page, 'Mon argent');
  await follow('/games/wheel-of-fortune');
  const wheelOf = (prize: RegExp) => page.getByRole('img', { name: prize }).waitFor();
  await wheelOf(/5 P de crédit/);
  await follow('/settings');
  await page.getByLabel('Langue').selectOption('English');
  await page.goBack();
  await wheelOf(/P5 of airtime/);
  await page.goBack();
  await sees(page, 'My money');
});

test('a merchant finds a colour of his own at the sign-in, and no link brings it back once he has chosen another', async () => {
  const { page } = await takePhone({ as: '71000002', path: '/telco/' });
  await tap(page, 'Accueil');
  const colour = () =>
    page.evaluate(() => document.documentElement.style.getPropertyValue('--color-primary'));
  await expect.poll(colour).toBe('#9c27b0');
  await page.goto('/settings');
  await page.getByRole('radio', { name: 'Bleu' }).tap();
  await expect.poll(colour).toBe('#2196f3');
  await expect.poll(async () => JSON.stringify(await keptOnPhone(page, 'nerio'))).toContain('BLUE');
  await page.goto('/home/?firstConnexion=true');
  await sees(page, 'Bonjour Thabo');
  await page.waitForTimeout(300);
  await expect.poll(() => colour()).toBe('#2196f3');
});

test('developer tools show for those whom the back end allows them, until they are switched off', async () => {
  const { page } = await takePhone({ as: NALEDI, path: '/settings' });
  await sees(page, 'Paramètres');
  const corner = await page.locator('main button[aria-hidden]').boundingBox();
  const { x, y, width, height } = corner!;
  // Whatever covers it takes the tap.
  for (let count = 0; count < 7; count++) await page.touchscreen.tap(x + width / 2, y + height / 2);
  await page.getByRole('button', { name: /DevTools/ }).tap();
  await sees(page, 'Press on record button');
  await page.goBack();
  await page.getByRole('switch', { name: 'DevTools' }).tap();
  await expect.poll(() => page.getByRole('button', { name: /DevTools/ }).count()).toBe(0);
});
