import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { PRODUCTS } from '../sandbox/marketplace/products';
import { button, column, padded, row, text } from '../sandbox/miniApps/elements';
import type { Element } from '../sandbox/miniApps/MiniApp';
import { PLATFORM_ID } from '../sandbox/operator/appSettings';
import { isInSight, sees, tap } from './support/fingers';
import { publishPage } from './support/publishPage';
import { takePhone } from './support/takePhone';

const NALEDI = '71000001';

test('on the narrowest phone, with the largest letters, no word, number or amount breaks within itself', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI });
  // The cart's button leaves titles in the shop less room.
  const lessons = PRODUCTS.find(({ article }) => article.drawing === 'school')!;
  sandbox.world.marketplace.visitor(NALEDI).cart = [{ id: 1, product: lessons, quantity: 1 }];
  await useLargeLetters(page);
  for (const [path, word] of [
    ['/telco/suivi-conso/detailed-with-chart', 'Instagram'],
    ['/settings/favorites/FAVS.SERVICE.ZMY_TRANSFERT', 'Ama Mensah'],
    ['/marketplace/', 'Couverture Mariga'],
    [`/marketplace/detailed-sva/${lessons.id}`, 'Services numériques'],
    ['/marketplace/my-order', 'N° 240117'],
  ] as const) {
    await page.goto(path);
    await sees(page, word);
    expect(await page.evaluate(brokenWords)).toEqual([]);
  }

  await page.goto(`/mini-services/${PLATFORM_ID}/ELECTRICITY`);
  await page.getByText('Plot 8842').tap();
  await tap(page, '50 P');
  await tap(page, 'Acheter');
  const lastLook = page.getByRole('dialog', { name: 'Confirmez le paiement' });
  const agree = lastLook.getByRole('button', { name: 'Continuer' });
  await agree.waitFor();
  expect(await isInSight(agree)).toBe(true);
  expect(await page.evaluate(brokenWords)).toEqual([]);
});

test('an address without a blank leaves the sums of its receipt in sight', async () => {
  const { page } = await takePhone({ as: NALEDI });
  await page.setViewportSize({ width: 320, height: 640 });
  const facts = "details: [{label: 'Adresse', value: 'kelebogile.mosimanegape@corvaneeducation.example'}]";
  const script = `showWuruResume({title: 'Payé', target: 'x', targetName: 'À', amount: 5, fees: 0, total: 5, ${facts}})`;
  await publishPage(page, { type: 'Root', body: button('Ouvrir', script) });
  await tap(page, 'Ouvrir');
  await sees(page, 'kelebogile');
  const ends = await page
    .locator('dd')
    .evaluateAll((sums) => sums.map((sum) => sum.getBoundingClientRect().right));
  expect(Math.max(...ends)).toBeLessThan(320);
});

test('a login without a blank among the favourites leaves its page as wide as the phone', async () => {
  const { page } = await takePhone({ as: NALEDI, path: '/settings/favorites/FAVS.SERVICE.SUIVI_CONSO_FIXE' });
  await page.setViewportSize({ width: 320, height: 640 });
  await tap(page, 'Ajouter');
  await page.getByRole('textbox', { name: 'Nom' }).fill('Fibre');
  const login = 'kelebogile.mosimanegape@corvaneeducation.example';
  await page.getByRole('textbox', { name: 'Numéro ou code' }).fill(login);
  await tap(page, 'Enregistrer');
  await sees(page, 'Ajouté à vos favoris');
  await page.goto('/telco/suivi-conso');
  await page.getByText('À la maison').tap();
  const manage = await page.getByRole('button', { name: 'Gérer' }).boundingBox();
  expect(manage!.x + manage!.width).toBeLessThan(320);
});

test('a ticket with many doors is no wider than the phone: its code stays in sight', async () => {
  const { page } = await takePhone({ as: NALEDI, path: '' });
  await page.setViewportSize({ width: 320, height: 640 });
  const doors = ['Entrée', 'Contrôle de sécurité', 'Contrôle des billets', 'Vestiaire', 'Place numérotée'];
  const ticketWorkflowDetail = doors.map((name, id) => ({ id, name, level: id }));
  const ticket = { id: 1, name: 'Festival', code: '48201957', validationState: '1', ticketWorkflowDetail };
  await page.route('**/market/tickets/byClient', (route) => route.fulfill({ json: [ticket] }));
  await page.goto('/marketplace/my-tickets');
  await tap(page, /Festival/);
  await sees(page, 'Place numérotée');
  const head = await page.getByRole('button', { name: /Festival/ }).boundingBox();
  expect(head!.width).toBeLessThan(320);
});

const picture = { type: 'ImageView', url: 'baobab.jpg', width: 48, height: 48 };
const amount = text('P12,250.00');
const LARGER = { fontSize: 18 };
const turned = { type: 'RotatedBox', quarterTurns: 1, child: text('De côté') };
const rhythm = ['Hebdomadaire', 'Mensuel', 'Trimestriel'].map((label) => ({ value: label, label }));
const shares = (...labels: string[]) =>
  row(...labels.map((label) => ({ type: 'Expanded', child: button(label, '1') })));
const tile = (title: string, trailing: Element) => ({
  type: 'ListTile',
  leading: picture,
  title: text(title),
  trailing,
});

/** What partners publish, and the words in it that have to break. */
const PUBLISHED: [screen: Element, broken?: string][] = [
  [tile('Télécommunications', amount), 'Télécommunications'],
  [tile('Abonnement', text('12 mars 2027'))],
  [row(picture, text('Frais scolaires du trimestre'), amount)],
  [row(picture, text('Télécommunications', LARGER), text('P12,250.00', LARGER)), 'Télécommunications'],
  [row(text('Un texte assez long'), button('Rembourser', '1'))],
  [padded('16,0,16,0', shares('Abandonner', 'Rembourser'))],
  [shares('Abandonner', 'Oui', 'Non'), 'Abandonner'],
  [{ type: 'Segment', name: 'rhythm', buttons: rhythm }],
  [column(amount, turned, amount)],
  [button('Ouvrir', "alert('Écrivez à kelebogile.mosimanegape@corvaneeducation.example')")],
];

test('what partners publish stays on the narrowest phone, each thing whole and beside the others', async () => {
  const { page } = await takePhone({ as: NALEDI });
  await useLargeLetters(page);
  for (const [body, broken] of PUBLISHED) {
    await publishPage(page, { type: 'Root', body });
    await page.locator('main').getByText(/./).first().waitFor();
    if (body.text === 'Ouvrir') {
      await tap(page, 'Ouvrir');
      await sees(page, 'Écrivez');
    }
    const found = { ...(await page.evaluate(misplaced)), broken: await page.evaluate(brokenWords) };
    const expected = { outside: [], covered: [], squeezed: 0, broken: broken ? [broken] : [] };
    expect.soft(found, JSON.stringify(body)).toEqual(expected);
  }
});

async function useLargeLetters(page: Page): Promise<void> {
  await page.setViewportSize({ width: 320, height: 640 });
  await page.addInitScript(() => {
    const letters = new CSSStyleSheet();
    letters.replaceSync('html { font-size: 20.8px !important }');
    document.adoptedStyleSheets = [letters];
  });
}

/** Runs in the page. */
function misplaced() {
  const front = [...document.querySelectorAll('main, [role="dialog"]')].at(-1)!;
  const texts = document.createTreeWalker(front, NodeFilter.SHOW_TEXT);
  const range = document.createRange();
  const words: { text: string; box: DOMRect }[] = [];
  while (texts.nextNode()) {
    range.selectNodeContents(texts.currentNode);
    for (const box of range.getClientRects()) words.push({ text: texts.currentNode.textContent!, box });
  }
  const meet = (one: DOMRect, other: DOMRect) =>
    Math.min(one.right, other.right) - Math.max(one.left, other.left) > 1 &&
    Math.min(one.bottom, other.bottom) - Math.max(one.top, other.top) > 1;
  const { left, right } = front.getBoundingClientRect();
  return {
    outside: words.filter(({ box }) => box.left < left || box.right > right).map(({ text }) => text),
    covered: words
      .filter((word) => words.some((it) => it.text !== word.text && meet(it.box, word.box)))
      .map(({ text }) => text),
    squeezed: [...front.querySelectorAll('img')].filter((it) => it.offsetWidth < 48).length,
  };
}

/** Runs in the page. What goes on for longer without a blank is a code, which may break anywhere. */
function brokenWords(): string[] {
  const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  const range = document.createRange();
  const broken: string[] = [];
  while (texts.nextNode()) {
    const text = texts.currentNode as Text;
    for (const { 0: word, index } of text.data.matchAll(/[^ \n-]+/g)) {
      range.setStart(text, index);
      range.setEnd(text, index + word.length);
      const lines = new Set(Array.from(range.getClientRects(), ({ top }) => Math.round(top)));
      if (lines.size > 1 && word.length < 20) broken.push(word);
    }
  }
  return broken;
}
