import type { Locator, Page } from 'playwright-core';
import { DEMO_PIN } from '../../sandbox/world/customers';
import type { World } from '../../sandbox/world/World';

/** The page beneath a sheet may have a button of the same name. */
export async function tap(page: Page | Locator, name: string | RegExp): Promise<void> {
  await page.getByRole('button', { name, exact: true }).last().tap();
}

/** The phone's gesture, for when the app answers it without leaving its page. */
export async function swipeBack(page: Page): Promise<void> {
  await ownStepsTaken(page);
  await page.evaluate(() => history.back());
}

/**
 * The app takes steps of its own through the browser's history, when a sheet closes, say. Whoever moves there as well
 * within those milliseconds is not heard; customers aren't that quick.
 */
export async function ownStepsTaken(page: Page): Promise<void> {
  await page.evaluate('lastStep').catch(() => {});
}

/** The customer puts the phone away, or takes it up again. */
export async function turnTo(page: Page, state: 'hidden' | 'visible'): Promise<void> {
  await page.evaluate((value) => {
    Object.defineProperty(document, 'visibilityState', { value, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  }, state);
}

export async function sees(page: Page, text: string | RegExp): Promise<void> {
  await page.getByText(text).filter({ visible: true }).first().waitFor();
}

export async function typePin(page: Page, pin: string): Promise<void> {
  for (const digit of pin) await tap(page, digit);
  await tap(page, 'OK');
}

/** The one in the text message, which has come once there is a field for it. */
export async function typeSentCode(page: Page, world: World, msisdn: string): Promise<void> {
  const field = page.getByLabel('Code reçu par SMS');
  await field.waitFor();
  await field.fill(world.codes.of(msisdn));
}

/** Draws one finger across, from the middle of the upper edge. */
export async function drag(target: Locator, { right = 0, down = 0 }): Promise<void> {
  const page = target.page();
  // What still moves, or has only just appeared, takes no finger.
  const middle = await target.evaluate((it) => it.clientWidth / 2);
  await target.tap({ trial: true, position: { x: middle, y: 20 } });
  const box = await target.boundingBox();
  if (!box) throw new Error('There is nothing to drag');
  const finger = await page.context().newCDPSession(page);
  const at = (part: number) => [{ x: box.x + middle + right * part, y: box.y + 20 + down * part }];
  await finger.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: at(0) });
  for (const part of [0.25, 0.5, 0.75, 1]) {
    await page.waitForTimeout(60);
    await finger.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: at(part) });
  }
  await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

/** Closes the word about a payment whose end nobody knows. */
export async function takeNote(page: Page): Promise<void> {
  await page.getByRole('dialog').getByRole('button', { name: 'Fermer', exact: true }).last().tap();
}

export function hasFocus(control: Locator): Promise<boolean> {
  return control.evaluate((it) => it === document.activeElement);
}

/** Nothing lies over it, such as a bar with buttons. */
export function isInSight(words: Locator): Promise<boolean> {
  return words.evaluate((element) => {
    const { left, right, top, bottom } = element.getBoundingClientRect();
    return [top + 1, bottom - 1].every((y) =>
      element.contains(document.elementFromPoint((left + right) / 2, y)),
    );
  });
}

export async function doubleTap(page: Page, name: string): Promise<void> {
  await tapTwice(page.getByRole('button', { name, exact: true }).last());
}

/** At once: on a slow machine the second tap would fall on whatever has opened meanwhile. */
export async function tapTwice(button: Locator): Promise<void> {
  await button.tap({ trial: true });
  await button.evaluate((it: HTMLElement) => {
    it.click();
    it.click();
  });
}

/** What shows balances asks for it first. */
export async function openWithPin(page: Page): Promise<void> {
  await typeDigits(page);
  await tap(page, 'OK');
}

/** Quicker than fingers: hundreds of PINs are typed here. */
export async function typeDigits(page: Page): Promise<void> {
  const pad = page.getByRole('dialog');
  for (const name of DEMO_PIN) await pad.getByRole('button', { name, exact: true }).dispatchEvent('click');
}
