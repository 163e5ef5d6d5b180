import type { Locator, Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { button } from '../../sandbox/miniApps/elements';
import { REMOTE_CONFIGURATION } from '../../sandbox/operator/remoteConfiguration';
import type { World } from '../../sandbox/world/World';
import { catchLinks } from '../support/catchLinks';
import { doubleTap, sees, tap } from '../support/fingers';
import { keptOnPhone } from '../support/phoneMemory';
import { publishPage } from '../support/publishPage';
import { setValues } from '../support/setValues';
import { takePhone } from '../support/takePhone';

/** Somebody tries to get past a rule. */
interface Attempt {
  page: Page;
  world: World;
  /** Where the phone finds the app. */
  url: string;
  /** Taps a link to the app in another one. */
  followLink(path: string): Promise<void>;
}

export type Way = (attempt: Attempt) => Promise<unknown>;

/** Whatever leads there, it is kept. */
export interface Rule {
  as: string;
  /** What the operator has set, for single services and beside these. */
  services?: Readonly<Record<string, object>>;
  settings?: Readonly<Record<string, unknown>>;
  prepare?: Way;
  ways: Readonly<Record<string, Way>>;
  /** What the customer comes to, by each of them. */
  isKept: (page: Page) => Promise<unknown>;
}

export const NALEDI = '71000001';

/** Every rule is a row in one of the files here. */
export function tryRules(rules: Readonly<Record<string, Rule>>): void {
  // Each step of a way has a limit of its own.
  const timeout = 600_000;
  test.each(Object.entries(rules))('%s, by every way', { timeout }, async (_rule, row) => {
    const { as, services, settings, prepare, ways, isKept } = row;
    setValues(REMOTE_CONFIGURATION, settings);
    setValues(REMOTE_CONFIGURATION.APP_SERVICES_CONFIG_2, services);
    const { page, sandbox } = await takePhone({ as, path: '' });
    const { world, url } = sandbox;
    const attempt = { page, world, url, followLink: await catchLinks(page) };
    await prepare?.(attempt);
    const broken: string[] = [];
    for (const [way, go] of Object.entries(ways)) {
      await go(attempt);
      await isKept(page).catch(() => broken.push(way));
    }
    expect(broken).toEqual([]);
  });
}

/** For a way that begins there; any other opens its first page itself. */
export function fromHome(go: Way): Way {
  return async (attempt) => {
    await attempt.page.goto('/home/');
    await sees(attempt.page, /^Bonjour/);
    await go(attempt);
  };
}

/** How customers come to a page. One that has a name is found, and has a tile on some page. */
export function waysTo(address: string, service?: { name: string; hub: string }): Rule['ways'] {
  return {
    ...(service && waysToFind(service)),
    'its address': ({ page }) => page.goto(address),
    'its address with a last "/"': ({ page }) => page.goto(`${address}/`),
    'a link from outside': fromHome(({ followLink }) => followLink(address)),
    'an advertisement': fromHome(({ page }) => tapAdvertisement(page, { internal: address })),
    'a published page': async ({ page }) => {
      const way = button('Ouvrir', `navigateTo('${address}')`);
      await publishPage(page, { type: 'Root', body: way });
      await tap(page, 'Ouvrir');
    },
  };
}

function waysToFind({ name, hub }: { name: string; hub: string }): Rule['ways'] {
  return {
    'its tile': async ({ page }) => {
      await page.goto(hub);
      await tap(page, name);
    },
    'the search': fromHome(async ({ page }) => {
      await tap(page, 'Recherche');
      await page.getByPlaceholder('Chercher un service').fill(name);
      await tap(page, name);
    }),
  };
}

/** On home. */
export async function tapAdvertisement(page: Page, target: object): Promise<void> {
  const media = 'assets/v1/svg/market.svg';
  const ad = { type: 'image', title: 'Offre du jour', media, action: { page: target } };
  await page.route('**/ads?*', (route) => route.fulfill({ json: [ad] }));
  await page.reload();
  // It is shown from the next visit on.
  await expect.poll(async () => JSON.stringify(await keptOnPhone(page, 'nerio'))).toContain(ad.title);
  await page.reload();
  await tap(page, 'Offre du jour');
}

/** At the last look. */
export async function agree(page: Page, button: string): Promise<void> {
  await doubleTap(page, button);
  await tap(page.getByRole('dialog'), 'Continuer');
}

export async function padFor(page: Page, purpose: string): Promise<Locator> {
  const pad = page.getByRole('dialog').filter({ hasText: 'Entrez votre code secret' });
  await pad.getByText(purpose).waitFor();
  return pad;
}
