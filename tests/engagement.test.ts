/*
 * Plays a customer on a phone page while a sandbox answers for the backend. The tests count or
 * collect the page's own requests beside what is on screen, so they also prove what was not asked
 * for again. Faults put into the sandbox stay until they are cleared, which is why each failure is
 * set just before the step that meets it.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { drag, sees, tap } from './support/fingers';
import { takePhone } from './support/takePhone';

test('customers see their points, hide them, and are told when there are none to show', async () => {
  const { page, sandbox } = await takePhone({ as: 71000001 });
  let loads = 0;
  page.on('request', (request) => {
    if (request.url().endsWith('/loyalty/points')) loads++;
  });
  const card = page.getByRole('button', { name: 'Points de fidélité' });
  await sees(page, '12 500 points');
  // The load that came with opening the page is dropped from the count, so hiding must add 0 and
  // showing again exactly 1.
  loads = 0;
  await tap(page, 'Masquer mes points');
  await expect.poll(() => card.innerText()).toContain('---');
  expect(loads).toBe(0);
  await tap(page, 'Afficher mes points');
  await sees(page, '12 500 points');
  expect(loads).toBe(1);

  // Set before the reload, so that the first load of the new page is the one that fails. The card
  // then shows the same dashes as hidden points.
  sandbox.world.faults.set('/loyalty/points', { status: 500 });
  await page.reload();
  await card.getByText('Découvrir').waitFor();
  await expect.poll(() => card.innerText()).toContain('---');
  await card.tap();
  await page.waitForURL('**/telco/corvane-loaylty');
  await sees(page, 'Réessayer');
  sandbox.world.faults.clear();
  await tap(page, 'Réessayer');
  await sees(page, '12 500 points');
});

test('a story goes on with a tap, waits under a finger, and closes with a pull', async () => {
  const { page, sandbox } = await takePhone({ as: 71000001 });
  const asked: string[] = [];
  page.on('request', (request) => {
    // Requests without a parent do not match; the empty array then leaves query undefined and they
    // are skipped.
    const [, query] = /stories\?(.*parent.*)/.exec(request.url()) ?? [];
    if (query) asked.push(query);
  });
  await slowDown(page);
  const viewer = page.getByRole('dialog');
  // Gives one state per animation inside the viewer, so comparing with a list of one also proves
  // that a single clock is there.
  const clock = () =>
    viewer.evaluate((it) => it.getAnimations({ subtree: true }).map(({ playState }) => playState));
  const picture = () => viewer.getByRole('img').getAttribute('src');

  await tap(page, 'Ce soir');
  await expect.poll(() => picture()).toContain('concert');
  await tap(page, 'Suivant');
  await expect.poll(() => picture()).toContain('evening');
  const next = viewer.getByRole('button', { name: 'Suivant' });
  // Down and up are sent apart because a tap would do both at once and move on.
  await next.dispatchEvent('pointerdown');
  await expect.poll(clock).toEqual(['paused']);
  await next.dispatchEvent('pointerup');
  await expect.poll(clock).toEqual(['running']);

  await tap(page, 'Précédent');
  await tap(page, 'Voir les événements');
  await page.waitForURL('**/marketplace/');
  await page.goBack();
  await expect.poll(clock).toEqual(['running']);
  await tap(page, 'Suivant');
  await tap(page, 'Suivant');
  await sees(page, 'Vos billets sont dans l’application');
  // The next story comes by itself.
  await viewer.getByRole('heading', { name: 'Savane' }).waitFor();
  await drag(viewer, { right: -200 });
  await viewer.getByRole('heading', { name: 'Kalimba' }).waitFor();
  await drag(viewer, { down: 200 });
  await viewer.waitFor({ state: 'detached' });
  // Its clock has not run out, and home takes taps.
  await page.getByRole('button', { name: 'Au marché' }).tap({ trial: true });
  // Each story was asked for once, in order, although the viewer was left and come back to in
  // between.
  expect(asked).toEqual([1, 2, 3].map((story) => `count=100&offset=0&parent=${story}`));

  // The route set by slowDown fetches and parses the answer itself, so it has to go before
  // connections start to drop.
  await page.unrouteAll();
  sandbox.world.faults.set('/stories', 'drop-before');
  await page.reload();
  await tap(page, 'Au marché');
  await sees(page, 'Nous n’avons pas pu charger cette story');
});

/** Motions run a hundred times as fast in tests: a picture would be gone before anybody has tapped on it. */
async function slowDown(page: Page): Promise<void> {
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Animation.enable');
  await devTools.send('Animation.setPlaybackRate', { playbackRate: 1 });
  // Must be in place before a story is opened, since a route does not touch requests already sent.
  // Slides keep all their fields but the duration.
  await page.route('**/stories?*parent=*', async (route) => {
    const response = await route.fetch();
    const slides: object[] = await response.json();
    await route.fulfill({ response, json: slides.map((slide) => ({ ...slide, duration: 600 })) });
  });
}
