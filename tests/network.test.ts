import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { PLATFORM_ID } from '../sandbox/operator/appSettings';
import { DEMO_PIN } from '../sandbox/world/customers';
import { catchLinks } from './support/catchLinks';
import { sees, tap, typePin } from './support/fingers';
import { takePhone } from './support/takePhone';

const NALEDI = '71000001';
const NO_ANSWER = /^Pas de réponse/;

/** By room: pages that have nothing to show without an answer, and what stands there once it has come. */
const PAGES: Readonly<Record<string, Readonly<Record<string, string | RegExp>>>> = {
  'the line': {
    '/telco/suivi-conso/': 'Ligne prépayée',
    '/telco/suivi-conso/detailed-with-chart': 'TikTok',
    '/telco/emergency': '22 P à rembourser',
    '/loyalty': /^12\s500 points$/,
    '/corvane-internet/home/nettora-cgu': /^Votre box Nettora reste/,
  },
  money: {
    '/zmy/qrcode-payment/': 'Épicerie Moeti',
    '/zmy/qrcode-payment/OTHERS': /^Gardez ici les codes QR/,
    '/zmy/financial-services/subscription': 'Chobe Savings',
    '/account/zmy/forgot-pin': 'Une de vos dernières opérations',
    '/settings/favorites': 'Lesedi Tau',
  },
  help: {
    '/help/chatbot': /^Bonjour, je suis l’assistant/,
    '/help/dimelo': /^Bienvenue au service client/,
    '/help/find-us/': 'Nous suivre',
    '/help/faq/': 'Yondo à l’étranger',
    '/agencies/': 'Corvane Main Mall',
  },
  friends: {
    '/sponsoring/details': 'Un nouveau client',
    '/sponsoring/': 'À encaisser',
    '/games/wheel-of-fortune': /^Jouer \(/,
    '/notifications': 'Agence Main Mall',
  },
  'the shop': {
    '/marketplace/': 'Téléphones',
    '/marketplace/adress-delivery': /Acacia Avenue/,
    '/marketplace/my-order': 'N° 240117',
    '/marketplace/my-tickets': 'Nuit des étoiles',
    '/marketplace/shop-legal': /^La boutique Yondo/,
    '/marketplace/detailed-sva/10': 'Pass Sport',
    '/marketplace/detailed-physical-shop/101': 'Mabone Mobile',
    '/marketplace/global-search': 'Cabas Corvane',
  },
  'published pages': {
    [`/mini-services/${PLATFORM_ID}/TOWN_GUIDE_TOWNS`]: 'Gaborone',
  },
  television: {
    '/corner-tv': 'Infos et musique',
    '/corner-tv/detail/1': 'Dikgang 24',
    '/e-sports': 'Inscrire mon équipe',
    '/e-sports/channel/arena-1': 'Toutes les parties',
  },
};

for (const [room, pages] of Object.entries(PAGES)) {
  test(`when the network is back, ${room}: the page in sight loads, and those beneath when they are seen`, async () => {
    const { page, follow } = await phoneAtHome();
    const reconnect = await loseCalls(page);
    for (const path of Object.keys(pages)) {
      await follow(path);
      await page.waitForURL((url) => url.pathname.replace(/\/$/, '') === path.replace(/\/$/, ''));
      await sees(page, /Pas de réponse|Je ne retrouve pas|^Réessayer$/);
    }
    await reconnect();
    for (const text of Object.values(pages).reverse()) {
      await sees(page, text);
      await expect.poll(() => page.getByText(NO_ANSWER).filter({ visible: true }).count()).toBe(0);
      await page.goBack();
    }
    await sees(page, 'Bonjour Naledi');
  });
}

test('a phone that says nothing of its network finds out by itself, and what fails all the same is left in peace', async () => {
  const { page, follow, sandbox } = await phoneAtHome();
  sandbox.world.faults.set('/sponsoring/stats', 'drop-before');
  const asked: number[] = [];
  page.on('request', (request) => void (request.url().endsWith('/stats') && asked.push(Date.now())));
  const lose = (route: Route) => route.abort();
  await page.route(/\/api\/sponsoring\?/, lose);
  await follow('/sponsoring/');
  await expect.poll(() => page.getByRole('button', { name: 'Réessayer' }).count()).toBe(2);
  await page.unroute(/\/api\/sponsoring\?/, lose);
  await sees(page, /^Acceptée$/);
  await page.waitForTimeout(10_000);
  expect(asked.length).toBeLessThan(6);
});

test('one tap tries all that has failed on a page', async () => {
  const { page, follow, sandbox } = await phoneAtHome();
  for (const path of ['/sponsoring/stats', '/sponsoring'])
    sandbox.world.faults.set(path, { status: 400, message: 'Pas maintenant, merci.' });
  await follow('/sponsoring/');
  const retry = page.getByRole('button', { name: 'Réessayer' });
  await expect.poll(() => retry.count()).toBe(2);
  sandbox.world.faults.clear();
  await retry.first().tap();
  await sees(page, 'À encaisser');
  await sees(page, /^Acceptée$/);
});

test('what needs the PIN waits for a tap', async () => {
  const { page, follow } = await phoneAtHome();
  const reconnect = await loseCalls(page);
  await follow('/zmy/last-transactions');
  await typePin(page, DEMO_PIN);
  await sees(page, NO_ANSWER);
  const calls: string[] = [];
  page.on('request', (request) => calls.push(request.url()));
  await reconnect();
  await expect.poll(() => calls.some((url) => url.endsWith('/ping'))).toBe(true);
  await page.waitForTimeout(2000);
  expect(calls.filter((url) => url.includes('last-n-transactions'))).toEqual([]);
  await sees(page, NO_ANSWER);
  await tap(page, 'Réessayer');
  await typePin(page, DEMO_PIN);
  await sees(page, 'Lesedi Tau');
});

test('a page whose code the network has held back comes, too', async () => {
  const { page } = await phoneAtHome();
  await page.context().setOffline(true);
  await tap(page, 'Boutique');
  await sees(page, 'Réessayer');
  await page.context().setOffline(false);
  await sees(page, 'Épicerie');
});

test('so does one that lies over the room for money, and back leads there', async () => {
  const { page } = await phoneAtHome();
  await tap(page.getByRole('navigation'), 'Money');
  await sees(page, 'Scanner et payer');
  await page.context().setOffline(true);
  await tap(page, 'Parrainage');
  await sees(page, 'Réessayer');
  await page.context().setOffline(false);
  await sees(page, 'À encaisser');
  await page.goBack();
  await sees(page, 'Scanner et payer');
});

test('where only a part of a page has not come, what is typed beside it stays: a new start waits for a tap', async () => {
  const { page, follow } = await phoneAtHome();
  await follow('/zmy/qrcode-payment/');
  const code = page.getByLabel('Code du commerçant');
  await code.fill('123456');
  await page.context().setOffline(true);
  await tap(page, 'Autres codes');
  await sees(page, 'Réessayer');
  await page.context().setOffline(false);
  await sees(page, 'Redémarrer');
  // Longer than a whole page waits before it restarts the app.
  await page.waitForTimeout(3000);
  await tap(page, 'Payer');
  expect(await code.inputValue()).toBe('12 34 56');
});

test('where the phone can’t store who is signed in, no page that has not come starts the app anew by itself', async () => {
  const { page, sandbox } = await takePhone({ path: 'about:blank' });
  await page.addInitScript(() => {
    IDBFactory.prototype.open = () => {
      throw new DOMException('Refused', 'SecurityError');
    };
  });
  await page.goto(sandbox.world.codes.loginLink(NALEDI));
  await sees(page, 'Bonjour Naledi');
  await page.route('**/MarketplaceHomePage-*.js', (route) => route.abort());
  await tap(page.getByRole('navigation'), 'Boutique');
  await sees(page, 'Redémarrer');
});

test('a language that is chosen without a network is spoken as soon as there is one', async () => {
  const { page } = await takePhone({ as: NALEDI, path: '/settings' });
  const reconnect = await loseCalls(page);
  await page.getByLabel('Langue').selectOption('English');
  await reconnect();
  await sees(page, 'Language');
});

test('texts that the network has held back at the start take the place of their keys', async () => {
  const { page } = await takePhone({ as: NALEDI, path: 'about:blank' });
  await page.route('**/i18n/*', (route) => route.abort());
  await page.goto('/home/');
  await sees(page, 'HELLO');
  await page.unrouteAll();
  await sees(page, 'Bonjour Naledi');
});

async function phoneAtHome() {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: 'about:blank' });
  const follow = await catchLinks(page);
  await page.goto('/home/', { waitUntil: 'networkidle' });
  // A busy machine asks for nothing either while it still reads the app's code.
  await sees(page, 'Bonjour Naledi');
  return { page, sandbox, follow };
}

/** The app's code still comes; all that it asks for is lost. Gives what brings the network back. */
async function loseCalls(page: Page): Promise<() => Promise<void>> {
  const lose = (route: Route) =>
    ['fetch', 'xhr'].includes(route.request().resourceType()) ? route.abort() : route.fallback();
  await page.route('**', lose);
  return async () => {
    await page.context().setOffline(true);
    await expect.poll(() => page.evaluate(() => navigator.onLine)).toBe(false);
    await page.unroute('**', lose);
    await page.context().setOffline(false);
  };
}
