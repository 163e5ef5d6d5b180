import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { findProduct } from '../sandbox/marketplace/Marketplace';
import type { Fault } from '../sandbox/server/faults';
import type { World } from '../sandbox/world/World';
import { catchLinks } from './support/catchLinks';
import { sees, tap } from './support/fingers';
import { takePhone } from './support/takePhone';

const NALEDI = '71000001';
const SPORT = 10;
const ARENA = 12;
const LOST = 'Pas de réponse. Vérifiez votre connexion internet';

test('free channels are watched live, without a word about a pass', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '' });
  turnToNoon(sandbox.world);
  const calls = listen(page);
  const followLink = await catchLinks(page);
  await page.goto('/corner-tv');
  await page.getByRole('button', { name: /Corvane TV.*Gratuit/ }).tap();
  await page.getByRole('button', { name: /Nuit des étoiles/ }).tap();
  await page.getByRole('dialog').getByText('En direct').waitFor();
  await expect.poll(() => positionOf(page)).toBeGreaterThan(1);
  expect(calls).toEqual([
    'categories',
    'get-buckets-by-keyword?keyword=DISCOVERED',
    ...[1, 2, 3].map((channel) => `get-current-program-by-channel/${channel}?count=2`),
  ]);

  const film = await page.locator('video').elementHandle();
  const isPaused = () => film!.evaluate((video) => (video as HTMLVideoElement).paused);
  // A page that a link opens lies over it.
  await followLink('/zmy/last-transactions');
  await expect.poll(isPaused).toBe(true);
  await page.goBack();
  await expect.poll(isPaused).toBe(false);
  await page.goBack();
  await sees(page, 'Marimba TV');
  await expect.poll(() => isPaused()).toBe(true);
});

test('a channel plays once the network is back, and on phones that play streams by themselves', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '' });
  turnToNoon(sandbox.world);
  const watch = async () => {
    await page.goto('/corner-tv');
    await page.getByRole('button', { name: /Corvane TV.*Gratuit/ }).tap();
    await page.getByRole('button', { name: /Nuit des étoiles/ }).tap();
  };
  const STREAMS = '**/*.m3u8';
  await page.route(STREAMS, (route) => route.abort());
  await watch();
  await page.waitForEvent('requestfailed', (request) => request.url().endsWith('.m3u8'));
  await page.unroute(STREAMS);
  await expect.poll(() => positionOf(page)).toBeGreaterThan(0);

  await page.addInitScript('delete window.MediaSource; delete window.ManagedMediaSource');
  await watch();
  await expect.poll(() => page.locator('video').getAttribute('src')).toMatch(/\.m3u8$/);
});

test.each<[string, Fault]>([
  ['nobody knows what it shows', { status: 200, body: null }],
  ['its programme never comes', 'stall'],
])('a channel plays although %s', async (_, fault) => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '' });
  sandbox.world.faults.set('/e-streaming/get-current-program-by-channel/1', fault);
  await page.goto('/corner-tv');
  await page.getByRole('button', { name: /Corvane TV.*Gratuit/ }).tap();
  await tap(page, 'Regarder');
  await expect.poll(() => positionOf(page)).toBeGreaterThan(0);
});

test('other channels lead to their pass, whatever way one comes; a lost connection sells nothing', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '/corner-tv' });
  const { faults } = sandbox.world;
  const check = '/e-streaming/check-subscription/2';
  faults.set(check, 'drop-before');
  const sport = page.getByRole('button', { name: /Sport.*15 P par semaine/ });
  await sport.waitFor();
  await sport.tap();
  await sees(page, LOST);
  await tap(page, 'Fermer');
  faults.clear();
  const calls = listen(page);
  await sport.tap();
  await sees(page, 'Réservé aux abonnés');
  expect(calls).toEqual(['check-subscription/2']);
  await tap(page, 'S’abonner');
  await sees(page, 'Le championnat et les grandes courses');

  faults.set(check, 'drop-before');
  await page.goto('/corner-tv/see-all-program/4/2');
  await sees(page, LOST);
  faults.clear();
  await sees(page, 'Réservé aux abonnés');
  await tap(page.getByRole('dialog'), 'Retour');
  await page.waitForURL(/\/home\/?$/);
  expect(calls.join()).not.toContain('get-program');
});

test('subscribers see what a channel will show, and choose among it', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '' });
  subscribe(sandbox.world, SPORT);
  turnToNoon(sandbox.world);
  const programme = '/e-streaming/get-program-by-channel/4';
  sandbox.world.faults.set(programme, [{ status: 500 }]);
  await page.goto('/corner-tv');
  await page.getByRole('button', { name: /^Sport Le/ }).tap();
  await tap(page, 'Réessayer');
  await page.getByRole('button', { name: /Gaborone – Francistown/ }).waitFor();
  const today = page.locator('section', { has: page.getByRole('heading', { name: 'Aujourd’hui' }) });
  const rows = today.locator('strong');
  await expect.poll(() => rows.allInnerTexts()).toContain('Gaborone – Francistown');
  await expect.poll(() => today.innerText()).toMatch(/^Aujourd’hui\s+Tous les buts\s+À suivre/);
  const all = await rows.count();

  await tap(page, 'Filtrer');
  await tap(page, 'Setswana');
  await tap(page.getByRole('dialog'), 'Filtrer');
  await expect
    .poll(async () => new Set(await rows.allInnerTexts()))
    .toEqual(new Set(['Gaborone – Francistown']));
  await tap(page, 'Filtrer');
  await tap(page.getByRole('dialog'), 'Filtrer');
  await expect.poll(() => rows.count()).toBe(all);
});

test('tournaments are for subscribers, and nobody is told to buy when the connection is lost', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '/e-sports' });
  const { world } = sandbox;
  const offer = page.getByRole('button', { name: 'Les tournois en direct' });
  await offer.tap();
  await sees(page, 'Réservé aux abonnés');
  await tap(page.getByRole('dialog'), 'Retour');
  await offer.waitFor();

  world.faults.set(`/market/sva/checkSubscription/${ARENA}`, 'drop-before');
  await offer.tap();
  await sees(page, LOST);
  await expect.poll(() => page.getByText('Réservé aux abonnés').count()).toBe(0);
  world.faults.clear();
  subscribe(world, ARENA);
  const program = page.getByRole('button', { name: 'Toutes les parties de la chaîne' }).first();
  await program.waitFor();
  // Nobody is asked for the pass twice.
  world.faults.set(`/market/sva/checkSubscription/${ARENA}`, 'drop-before');
  await program.tap();

  const game = page.getByRole('button', { name: /Coupe Corvane/ });
  await game.tap();
  await expect.poll(() => positionOf(page)).toBeGreaterThan(1);
  world.faults.clear();

  // The page's address opens to everybody, the game to subscribers.
  await page.reload();
  await game.waitFor();
  world.faults.set(`/market/sva/checkSubscription/${ARENA}`, 'drop-before');
  await page.reload();
  await sees(page, /Coupe Corvane/);
  world.faults.clear();
  await game.waitFor();
  await page.goto('/e-sports/channel/arena-1');
  await sees(page, /Coupe Corvane/);
  await expect.poll(() => game.count()).toBe(0);
});

/** What television is asked for from now on. */
function listen(page: Page): string[] {
  const asked: string[] = [];
  page.on('request', (request) => {
    const [, call] = request.url().split('/e-streaming/');
    if (call) asked.push(call);
  });
  return asked;
}

function positionOf(page: Page): Promise<number> {
  return page.locator('video').evaluate((video) => (video as HTMLVideoElement).currentTime);
}

function subscribe({ marketplace }: World, service: number): void {
  const product = findProduct(service)!;
  marketplace.visitor(NALEDI).subscriptions.push({ id: 1, product, passId: 1, startsAt: 0 });
}

/** Programmes hang on the hour. */
function turnToNoon(world: World): void {
  const now = new Date();
  world.minutesAhead = (new Date(now).setUTCHours(12, 1) - now.getTime()) / 60_000;
}
