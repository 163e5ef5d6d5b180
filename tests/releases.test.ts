import { mkdtempSync, readdirSync, rmSync, symlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { type Sandbox, startSandbox } from '../sandbox/startSandbox';
import { DEMO_PIN } from '../sandbox/world/customers';
import { sees, tap, turnTo, typePin } from './support/fingers';
import { nextRelease } from './support/prepareApp';
import { takePhone } from './support/takePhone';

const NALEDI = '71000001';

/** What the operator's host serves: at first the build of all browser tests, then a later one. */
let site: string;
let nextBuild: string;
let sandbox: Sandbox;

beforeAll(async () => {
  nextBuild = await nextRelease();
  site = join(mkdtempSync(join(tmpdir(), 'yondo-site-')), 'now');
  serve(process.env.YONDO_BUILD as string);
  sandbox = await startSandbox({ appFolder: site });
}, 60_000);

afterAll(() => sandbox.close());

beforeEach(() => {
  sandbox.world.reset();
  serve(process.env.YONDO_BUILD as string);
});

/** Hosts keep nothing of the release before. */
function serve(build: string): void {
  rmSync(site, { force: true });
  symlinkSync(resolve(build), site);
}

const fileOf = (build: string, name: string) =>
  `/assets/${readdirSync(join(build, 'assets')).find((file) => file.startsWith(name) && file.endsWith('.js'))}`;

async function takeInstalledPhone(): Promise<Page> {
  const { page } = await takePhone({ as: NALEDI, isInstalled: true, sandbox });
  await page.waitForFunction(() => navigator.serviceWorker.controller);
  return page;
}

/**
 * Until the newest one has taken over: with test tools attached to its workers, Chromium may never answer a visit that
 * begins while that happens.
 */
async function lookForRelease(page: Page): Promise<void> {
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('ServiceWorker.enable');
  await page.evaluate(async () => {
    const registration = await navigator.serviceWorker.ready;
    await registration.update();
    // The first may have joined a look of the browser's own that began before the release was out.
    await registration.update();
  });
  await expect
    .poll(async () => {
      // While a busy page keeps the former one at work, Chromium may miss that the new one asks, however often it does.
      await devTools.send('ServiceWorker.skipWaiting', { scopeURL: `${sandbox.url}/` });
      return page.evaluate(async () => {
        const { installing, waiting, active } = await navigator.serviceWorker.ready;
        return (installing ?? waiting ?? active)?.state;
      });
    })
    .toBe('activated');
}

const codeOf = (page: Page, build: string) => page.locator(`script[src="${fileOf(build, 'app-')}"]`);
const runs = (page: Page, build: string) => codeOf(page, build).count();
/** It has to be fetched, checked and kept first. */
const startsAnewWith = (page: Page, build: string) => codeOf(page, build).waitFor({ state: 'attached' });

test('a release is taken whole or not at all, and while nobody looks', async () => {
  const page = await takeInstalledPhone();
  serve(nextBuild);
  sandbox.world.faults.set(fileOf(nextBuild, 'common-'), 'rubbish');
  await lookForRelease(page);
  await page.goto('/home/');
  await sees(page, 'Bonjour Naledi');
  await expect.poll(() => runs(page, nextBuild)).toBe(0);

  sandbox.world.faults.clear();
  await lookForRelease(page);
  await expect.poll(() => runs(page, nextBuild)).toBe(0);
  await turnTo(page, 'hidden');
  await startsAnewWith(page, nextBuild);
  await sees(page, 'Bonjour Naledi');
});

test('home opens without a network, even at the first start after a release', async () => {
  const page = await takeInstalledPhone();
  serve(nextBuild);
  await lookForRelease(page);
  // The worker that keeps the files doesn't notice that the page is offline.
  rmSync(site);
  await page.context().setOffline(true);
  const answer = await page.goto('/home/');
  await sees(page, 'Bonjour Naledi');
  // A page that comes from the phone is guarded like one from the host.
  expect(answer?.headers()).toMatchObject({
    'cross-origin-opener-policy': 'same-origin',
    'content-security-policy': expect.stringContaining("script-src 'self'"),
  });
  await expect.poll(() => runs(page, nextBuild)).toBe(1);
});

test('the operator can go back to the former release, which starts without a network, too', async () => {
  const page = await takeInstalledPhone();
  for (const build of [nextBuild, process.env.YONDO_BUILD as string]) {
    serve(build);
    await lookForRelease(page);
    await page.goto('/home/');
    await sees(page, 'Bonjour Naledi');
    await expect.poll(() => runs(page, build)).toBe(1);
  }
  rmSync(site);
  await page.context().setOffline(true);
  await page.reload();
  await sees(page, 'Bonjour Naledi');
});

test('a web page that comes in place of code is not kept: another try helps', async () => {
  const page = await takeInstalledPhone();
  sandbox.world.faults.set(fileOf(process.env.YONDO_BUILD as string, 'LastTransactionPage-'), 'rubbish');
  await tap(page, /Dernières opérations/);
  // By itself the app has started anew, and once.
  const restart = page.getByRole('button', { name: 'Redémarrer' });
  await restart.waitFor();
  sandbox.world.faults.clear();
  await restart.tap();
  await sees(page, 'Entrez votre code secret');
});

test('a release takes nothing from whoever is about to pay, and says why a page can’t be opened', async () => {
  const page = await takeInstalledPhone();
  await page.goto('/zmy/transfert/from-wallet/?to=71000002', { waitUntil: 'networkidle' });
  await sees(page, 'Thabo Moeti');
  serve(nextBuild);
  await lookForRelease(page);
  await turnTo(page, 'hidden');
  await turnTo(page, 'visible');
  await page.getByRole('textbox', { name: 'Montant' }).fill('100');
  await tap(page, 'Continuer');
  await sees(page, '101 P');
  await page.getByRole('dialog').getByRole('button', { name: 'Continuer' }).tap();
  await typePin(page, DEMO_PIN);
  await sees(page, 'Argent envoyé');

  await tap(page, 'Fermer');
  await page.getByText('Retour', { exact: true }).tap();
  await tap(page, /Dernières opérations/);
  await sees(page, 'Yondo a une nouvelle version');
  await page.getByText('Retour', { exact: true }).tap();
  await sees(page, 'Bonjour Naledi');
  await tap(page, /Dernières opérations/);
  await tap(page, 'Redémarrer');
  await startsAnewWith(page, nextBuild);
  await sees(page, 'Entrez votre code secret');
});

test('a banned build takes the next one with a tap, and shows a shop only while there is none', async () => {
  const page = await takeInstalledPhone();
  const call = page.waitForRequest((request) => 'appversion' in request.headers());
  await page.reload();
  sandbox.world.bannedVersions = (await call).headers().appversion!;
  await page.reload();
  await sees(page, 'Une nouvelle version est là');
  await tap(page, 'Mettre à jour');
  await page.getByRole('link', { name: 'La boutique d’applications' }).waitFor();
  await tap(page, 'Annuler');
  serve(nextBuild);
  await tap(page, 'Mettre à jour');
  await startsAnewWith(page, nextBuild);
  await sees(page, 'Bonjour Naledi');
});
