import type { Page } from 'playwright-core';
import { expect, onTestFinished, test } from 'vitest';
import { button } from '../sandbox/miniApps/elements';
import { PLATFORM_ID } from '../sandbox/operator/appSettings';
import { REMOTE_CONFIGURATION } from '../sandbox/operator/remoteConfiguration';
import type { World } from '../sandbox/world/World';
import { catchLinks } from './support/catchLinks';
import { sees, tap } from './support/fingers';
import { keptOnPhone } from './support/phoneMemory';
import { publishPage } from './support/publishPage';
import { takePhone } from './support/takePhone';

/** Somebody tries to get past a rule. */
interface Attempt {
  page: Page;
  world: World;
  /** Taps a link to the app in another one. */
  followLink(path: string): Promise<void>;
}

type Way = (attempt: Attempt) => Promise<unknown>;

/** Whatever leads there, it is kept. */
interface Rule {
  as: string;
  /** What the operator has set. */
  services?: Readonly<Record<string, object>>;
  prepare?: (world: World) => void;
  ways: Readonly<Record<string, Way>>;
  /** What the customer comes to, by each of them. */
  isKept: (page: Page) => Promise<unknown>;
}

const NALEDI = '71000001';
const NIGHT = '/telco/buy-voice-data/data-bundles/data-night';
const TONIGHT = 'De retour à minuit.';

const RULES: Readonly<Record<string, Rule>> = {
  'what the operator has closed stays closed': {
    as: NALEDI,
    services: { 'TELCO.SERVICES.PASS.DATA_NIGHT': { state: 'closed', alert: TONIGHT } },
    ways: waysTo(NIGHT, { name: 'Internet de nuit', hub: '/telco/buy-voice-data/data-bundles/' }),
    isKept: (page) => sees(page, TONIGHT),
  },

  'so does a published service': {
    as: NALEDI,
    services: { TOWN_GUIDE: { state: 'closed', alert: TONIGHT } },
    ways: waysTo(`/mini-services/${PLATFORM_ID}/TOWN_GUIDE`, { name: 'Guide des villes', hub: '/home/' }),
    isKept: (page) => sees(page, TONIGHT),
  },
};

test.each(Object.entries(RULES))('%s, by every way', async (_rule, row) => {
  const { as, services = {}, prepare, ways, isKept } = row;
  setServices(services);
  const { page, sandbox } = await takePhone({ as, path: '' });
  const { world } = sandbox;
  prepare?.(world);
  const followLink = await catchLinks(page);
  const broken: string[] = [];
  for (const [way, go] of Object.entries(ways)) {
    await page.goto('/home/');
    await sees(page, /^Bonjour/);
    await go({ page, world, followLink });
    await isKept(page).catch(() => broken.push(way));
  }
  expect(broken).toEqual([]);
});

/** How customers come to a page, each from home. */
function waysTo(address: string, { name, hub }: { name: string; hub: string }): Rule['ways'] {
  return {
    'its address': ({ page }) => page.goto(address),
    'its address with a last "/"': ({ page }) => page.goto(`${address}/`),
    'a link from outside': ({ followLink }) => followLink(address),
    'its tile': async ({ page }) => {
      await page.goto(hub);
      await tap(page, name);
    },
    'the search': async ({ page }) => {
      await tap(page, 'Recherche');
      await page.getByPlaceholder('Chercher un service').fill(name);
      await tap(page, name);
    },
    'an advertisement': async ({ page }) => {
      const media = 'assets/v1/svg/market.svg';
      const ad = { type: 'image', title: 'Offre du jour', media, action: { page: { internal: address } } };
      await page.route('**/ads?*', (route) => route.fulfill({ json: [ad] }));
      await page.reload();
      // It is shown from the next visit on.
      await expect.poll(async () => JSON.stringify(await keptOnPhone(page, 'nerio'))).toContain(ad.title);
      await page.reload();
      await tap(page, 'Offre du jour');
    },
    'a published page': async ({ page }) => {
      const way = button('Ouvrir', `navigateTo('${address}')`);
      await publishPage(page, { type: 'Root', body: way });
      await tap(page, 'Ouvrir');
    },
  };
}

/** For one test, beside what the operator has set for others. */
function setServices(services: Readonly<Record<string, object>>): void {
  const table = REMOTE_CONFIGURATION.APP_SERVICES_CONFIG_2 as Record<string, unknown>;
  const before = { ...table };
  Object.assign(table, services);
  onTestFinished(() => {
    for (const id of Object.keys(services)) delete table[id];
    Object.assign(table, before);
  });
}
