import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { DEMO_PIN } from '../sandbox/world/customers';
import { isInSight, sees, tap, typePin } from './support/fingers';
import { signOut } from './support/signOut';
import { takePhone } from './support/takePhone';

const NALEDI = '71000001';
const SUBSCRIBE = '/sva/subscribeSva';

test('a shirt in the chosen size and colour gets into the cart, at its own price', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI });
  await tap(page, 'Boutique');
  await tap(page, 'Mode');
  await tap(page, 'T-shirts et chemises');
  await page
    .getByRole('button', { name: /^T-shirt Soleil/ })
    .last()
    .tap();

  const filters = listen(page, '/products/do-filter-product');
  await tap(page, 'Ajouter au panier');
  await sees(page, 'À choisir d’abord');
  const picture = page.locator('main:visible img').first();
  const violet = await picture.getAttribute('src');
  await tap(page, 'XL');
  await page.getByText('139 P').waitFor();
  await expect.poll(() => picture.getAttribute('src')).toBe(violet);
  await tap(page, 'Vert');
  await expect.poll(() => picture.getAttribute('src')).not.toBe(violet);
  expect(JSON.parse(filters.at(-1)!).features).toEqual([
    { label: 'Taille', value: 'XL' },
    { label: 'Couleur', value: '#2e8b63' },
  ]);
  await tap(page, 'Ajouter au panier');
  await tap(page, 'Mon panier (1)');
  const [line] = sandbox.world.marketplace.visitor(NALEDI).cart;
  expect(line).toMatchObject({ quantity: 1, product: { size: 'XL', colour: '#2e8b63', price: 139 } });

  await sees(page, 'T-shirt Soleil, vert, XL');
  await tap(page, 'Un de plus');
  await sees(page, '278 P');
  await tap(page, 'Retirer du panier');
  await sees(page, 'Votre panier est vide.');
});

test('only pictures in sight are fetched, and who comes back from a product finds the list as it was', async () => {
  const { page } = await takePhone({ as: NALEDI });
  const pictures = listen(page, '/v1/shop/');
  await tap(page, 'Boutique');
  await sees(page, 'Letlapa 5');
  await page.waitForLoadState('networkidle');
  await expect.poll(() => page.locator('main:visible li').count()).toBeGreaterThan(50);
  expect(pictures.length).toBeLessThan(20);

  await page.getByRole('button', { name: 'Voir tout' }).last().tap();
  const pages = listen(page, '/products/top-ventes');
  const list = page.locator('main:visible');
  const inSecondPage = list.locator('li').nth(25);
  await list.locator('li').last().scrollIntoViewIfNeeded();
  await inSecondPage.scrollIntoViewIfNeeded();
  const place = await list.evaluate(({ scrollTop }) => scrollTop);
  expect(pages[0]).toBe('?page=1&size=20');
  const asked = pages.length;
  await inSecondPage.getByRole('button').tap();
  await page.waitForURL('**/detailed-*/*');
  await page.goBack();
  await inSecondPage.waitFor();
  await expect.poll(() => list.evaluate(({ scrollTop }) => scrollTop)).toBe(place);
  expect(pages).toHaveLength(asked);
  await page.reload();
  await sees(page, 'Meilleures ventes');
  await expect.poll(() => pages[asked]).toBe('?page=0&size=20');
});

test('a search waits for a pause, arrives whole, and says so when nothing can be found', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '/marketplace/global-search' });
  await sees(page, 'Gourde Corvane');
  const searches = listen(page, '/products/search-by-name?name=');
  const field = page.getByPlaceholder('Chercher un article');
  await field.evaluate(typeAtOnce, ['ra', 'radio']);
  await sees(page, 'Radio solaire Pitso');
  expect(searches).toEqual(['radio']);
  await field.fill('a&b #1');
  await sees(page, 'Aucun article ne porte ce nom.');
  expect(searches.at(-1)).toBe('a%26b%20%231');
  sandbox.world.faults.set('/market/products/search-by-name', 'drop-before');
  await field.fill('radio');
  await sees(page, 'Pas de réponse. Vérifiez votre connexion internet');
});

test('an event sells as many tickets as it allows, and none before one is chosen', async () => {
  const { page } = await takePhone({ as: NALEDI, path: '/marketplace/?category=ÉVÉNEMENTS' });
  await page.getByRole('button', { name: /Nuit des étoiles/ }).tap();
  const stand = page.getByRole('group', { name: 'Tribune' });
  const buy = page.getByRole('button', { name: 'Acheter' });
  for (const _ of [1, 2, 3]) await stand.getByRole('button', { name: 'Un de plus' }).tap();
  await sees(page, 'Vous ne pouvez pas en prendre plus à la fois.');
  await sees(page, '500 P');
  expect([await stand.getByRole('status').innerText(), await buy.isEnabled()]).toEqual(['2', true]);
  for (const _ of [1, 2]) await stand.getByRole('button', { name: 'Un de moins' }).tap();
  await expect.poll(() => buy.isEnabled()).toBe(false);

  // The row of departments, which begins elsewhere, stands as it was left.
  await page.goBack();
  const department = page.getByRole('button', { name: 'Événements', exact: true });
  await expect.poll(() => isInSight(department)).toBe(true);
});

test('a service is paid once, opened and given up again', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '/marketplace/' });
  const { world } = sandbox;
  const { faults, marketplace } = world;
  await tap(page, 'Services numériques');
  await page
    .getByRole('button', { name: /^Marimba Musique/ })
    .first()
    .tap();
  const requests = listen(page, SUBSCRIBE);
  const choose = () => page.getByRole('listitem').filter({ hasText: 'par mois' }).getByRole('button').tap();
  const subscribe = async () => {
    await choose();
    await page.getByText('Corvane Money').last().tap();
    await page.getByRole('dialog').getByRole('button', { name: 'Continuer' }).tap();
    await typePin(page, DEMO_PIN);
  };

  // The partner takes longer than anybody wants to wait.
  faults.set(`/market${SUBSCRIBE}`, 'stall');
  await subscribe();
  await sees(page, 'Votre demande est en cours');
  expect(requests).toHaveLength(1);
  // Whoever ends the app over it reads so once more.
  await page.reload();
  await tap(page, 'Fermer');
  faults.clear();

  // Nobody pays for it a second time before it is known what became of the first.
  await choose();
  await page.getByRole('dialog').getByText('est en cours de traitement').waitFor();
  await tap(page, 'Fermer');
  const { pathname } = new URL(page.url());
  await page.goto('/');
  await signOut(page);
  await page.goto(world.codes.loginLink(NALEDI));
  await sees(page, 'Bonjour Naledi');
  await page.goto('/marketplace/digital-services');
  await sees(page, 'est en cours de traitement');
  world.minutesAhead += 16;
  await page.goto(pathname);

  // The back end may go on telling for a while what was true before.
  const status = '**/market/sva/checkSubscription/*';
  await page.route(status, (route) => route.fulfill({ json: { id: 0, status: null } }));
  await subscribe();
  await sees(page, 'Votre abonnement a commencé');
  expect(JSON.parse(requests[1]!)).toMatchObject({ msisdn: NALEDI, clientId: 1, extra: 'amount:29' });
  await tap(page, 'Fermer');
  await choose();
  await page.getByRole('dialog').getByText('est en cours de traitement').waitFor();
  await tap(page, 'Fermer');
  await page.unroute(status);
  await page.reload();
  await tap(page, 'Ouvrir le service');
  await sees(page, /^YONDO-/);

  await page.goto('/marketplace/digital-services');
  await tap(page, 'Mon accès');
  await sees(page, /^YONDO-/);
  await tap(page, 'Fermer');
  // Only the answer is lost: the list knows better.
  faults.set('/market/sva/unsubscribeSva', 'drop-after');
  await tap(page, 'Résilier');
  await tap(page, 'Confirmer');
  await sees(page, 'C’est résilié.');
  await tap(page, 'Fermer');
  await sees(page, 'Vous n’avez pas encore de service numérique.');
  const { subscriptions } = marketplace.visitor(NALEDI);
  expect(subscriptions).toEqual([]);

  // What only its partner can end leads there.
  const product = [...marketplace.stock.keys()].find(({ article }) => article.service?.passes.ONETIME)!;
  subscriptions.push({ id: 7, product, passId: 1, startsAt: 0 });
  await page.reload();
  await tap(page, 'Résilier');
  await tap(page, 'Ouvrir le service');
  await sees(page, /^YONDO-7/);
});

/** What the phone asks for from now on, behind this part of an address. */
/** Runs in the page: between two steps of a test a busy machine may take the pause that the search waits for. */
function typeAtOnce(field: HTMLElement | SVGElement, texts: string[]): void {
  for (const text of texts) {
    Object.assign(field, { value: text });
    field.dispatchEvent(new InputEvent('input', { bubbles: true }));
  }
}

function listen(page: Page, path: string): string[] {
  const asked: string[] = [];
  page.on('request', (request) => {
    const [, found] = request.url().split(path);
    if (found !== undefined) asked.push(found + (request.postData() ?? ''));
  });
  return asked;
}
