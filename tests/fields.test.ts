/*
 * Checks how fields and lists behave under real taps, strokes and scrolling. The first tests open
 * gallery pages, whose fixed values and planned failure they rely on; the last one runs in the app
 * itself, with enlarged text and small screens. Results are polled, as the page updates after the
 * gesture.
 */
import { expect, it } from 'vitest';
import { useGallery } from './gallery/useGallery';
import { hasFocus, isInSight } from './support/fingers';
import { takePhone } from './support/takePhone';

const open = useGallery();

it('the whole box of a field answers a tap, and its buttons leave the keyboard open', async () => {
  const dates = await open('/choices');
  const birthDate = dates.getByLabel('Date de naissance');
  const icon = (await birthDate.boundingBox()) ?? { x: 0, y: 0 };
  // Taps 20 pixels left of the input, outside its own box, where the icon stands. The gallery page
  // answers a tap on the field by moving the date from 17 to 18 May.
  await dates.touchscreen.tap(icon.x - 20, icon.y + 20);
  await expect.poll(() => birthDate.inputValue()).toBe('18-05-1994');

  const form = await open('/');
  const number = form.getByLabel('Numéro du bénéficiaire');
  await number.tap();
  await form.getByRole('button', { name: 'Choisir un contact' }).tap();
  await expect.poll(() => hasFocus(number)).toBe(true);
});

it('a signature reaches the form, and so does its end', async () => {
  const page = await open('/display');
  const pad = page.getByRole('img', { name: 'Votre signature' });
  await pad.scrollIntoViewIfNeeded();
  const { x, y } = (await pad.boundingBox()) ?? { x: 0, y: 0 };
  await page.mouse.move(x + 20, y + 20);
  await page.mouse.down();
  await page.mouse.move(x + 120, y + 60, { steps: 5 });
  await page.mouse.up();
  const signature = page.locator('output');
  // The page prints the first 22 characters of the image address, which is exactly this prefix; an
  // erased signature prints nothing.
  await expect.poll(() => signature.textContent()).toBe('data:image/png;base64,');
  await page.getByRole('button', { name: 'Effacer' }).click();
  await expect.poll(() => signature.textContent()).toBe('');
});

it('a long list grows as it is scrolled, and asks again for a page that failed', async () => {
  const page = await open('/choices');
  await page.getByRole('button', { name: 'long' }).tap();
  const rows = page.getByRole('listitem').filter({ hasText: /^\d+$/ });
  // Row 11 is the last of the first twelve, so reaching it brings the second page and 24 rows. The
  // third page fails once, and the retry adds the last six.
  await rows.nth(11).scrollIntoViewIfNeeded();
  await expect.poll(() => rows.count()).toBe(24);
  await rows.last().scrollIntoViewIfNeeded();
  await page.getByRole('button', { name: 'Réessayer' }).tap();
  await expect.poll(() => rows.last().textContent()).toBe('30');
  await expect.poll(() => rows.count()).toBe(30);
});

it('with large text, what somebody types for stays in sight over the keyboard, and services keep apart', async () => {
  const { page } = await takePhone({ as: 71000001, path: '/zmy/transfert/from-wallet' });
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Emulation.setEmulatedOSTextScale', { scale: 1.3 });
  // The low window stands in for a screen that a keyboard has partly covered.
  await page.setViewportSize({ width: 360, height: 340 });
  await page.getByLabel('Numéro ou nom').tap();
  await page.keyboard.type('Lese');
  await expect.poll(() => isInSight(page.getByText('Lesedi Tau'))).toBe(true);

  await page.goto('/zmy/tarifs');
  await page.getByLabel('Opération').selectOption('Transfert d’argent');
  await page.getByLabel('Montant').tap();
  await page.keyboard.type('120');
  await expect.poll(() => isInSight(page.getByRole('cell', { name: '3 P', exact: true }))).toBe(true);

  await page.setViewportSize({ width: 320, height: 568 });
  await page.goto('/zmy/');
  const edges = async (name: string) => (await page.getByText(name, { exact: true }).boundingBox())!;
  // Distance from the right edge of one label to the left edge of the next: with left at 20, 100
  // wide, and right at 130, it is 10. Zero or less means that they touch or overlap.
  const gap = async () => {
    const [left, right] = [await edges('Services financiers'), await edges('Payer un commerçant')];
    return right.x - left.x - left.width;
  };
  await expect.poll(gap).toBeGreaterThan(0);
});
