import { mkdtempSync, readFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { Fault } from '../sandbox/server/faults';
import { DEMO_PIN } from '../sandbox/world/customers';
import { outside } from '../sandbox/world/Ledger';
import type { World } from '../sandbox/world/World';
import { spacedNumber } from '../src/core/values/spacedNumber';
import { drag, hasFocus, sees, takeNote, tap, typePin } from './support/fingers';
import { takePhone } from './support/takePhone';

const NALEDI = '71000001';
const THABO = '71000002';
const ORDER = '/market/client-card/doCommande';
const GABORONE = { latitude: -24.6545, longitude: 25.9086 };

test('a cart is brought home: the whole price is known before it is paid', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '' });
  const { marketplace } = sandbox.world;
  fillCart(sandbox.world);
  await page.goto('/marketplace/cart');
  await tap(page, 'Un de plus');
  await sees(page, '60 P');
  await tap(page, 'Commander');
  const mark = page.getByRole('radio', { name: 'Une adresse de ma liste' });
  await mark.tap();
  // Only the words beside it take the choice back.
  await mark.tap();
  await page.getByRole('combobox').selectOption('Maison, 14 Acacia Avenue');
  await tap(page, 'Suivant');
  await page.getByLabel('Un numéro de ma liste').tap();
  await page.getByRole('combobox').selectOption('71 00 00 03');
  await tap(page, 'Confirmer');

  const look = page.getByRole('dialog');
  await look.getByText('77 P').waitFor();
  await expect
    .poll(() => look.innerText())
    .toMatch(
      /Maison, 14 Acacia Avenue.*Numéro à appeler\s+71\s00\s00\s03\s+2 × [^\n]+\s+60\sP.*Livraison\s+17\sP/s,
    );
  const orders = listen(page, ORDER);
  await look.getByText('Corvane Money', { exact: true }).tap();
  await look.getByRole('button', { name: 'Continuer' }).tap();
  await typePin(page, DEMO_PIN);
  await sees(page, 'Votre commande est dans « Mes commandes »');
  await sees(page, /^MP\d+/);
  expect(JSON.parse(orders[0]!)).toMatchObject({
    modeLivraison: 'LIVRAISON',
    adresseLivraison: 'Maison, 14 Acacia Avenue',
    latitude: -24.6465,
    longitude: 25.9186,
    msisdnLivraison: '71000003',
    walletType: 'ZMY',
    walletCode: '12',
  });
  expect(orders[0]).not.toContain(DEMO_PIN);
  expect(marketplace.visitor(NALEDI).cart).toEqual([]);
  await page.reload();
  await sees(page, 'Mes commandes');
});

test('a cart that has grown since the last look is not paid', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '' });
  const { marketplace, ledger } = sandbox.world;
  fillCart(sandbox.world);
  const held = ledger.balance({ msisdn: NALEDI, wallet: '12' });
  const orders = listen(page, ORDER);
  await page.goto('/marketplace/recovery');
  await tap(page, 'En agence');
  await page.getByText('Corvane Main Mall').tap();
  const order = async () => {
    await tap(page, 'Confirmer');
    await page.getByRole('dialog').getByText('Corvane Money', { exact: true }).tap();
    await page.getByRole('dialog').getByRole('button', { name: 'Continuer' }).tap();
  };
  await order();
  marketplace.visitor(NALEDI).cart[0]!.quantity = 10;
  await typePin(page, DEMO_PIN);
  await sees(page, 'Votre panier a changé entre-temps');
  expect(orders).toEqual([]);
  await tap(page, 'Fermer');

  await order();
  await typePin(page, DEMO_PIN);
  await sees(page, 'Votre commande est dans « Mes commandes »');
  expect(held - ledger.balance({ msisdn: NALEDI, wallet: '12' })).toBe(300);
});

test('an order that is fetched is paid from the airtime, without a PIN', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '' });
  fillCart(sandbox.world);
  sandbox.world.ledger.transfer({
    service: 'CASHIN',
    from: outside('71900100'),
    to: { msisdn: NALEDI, wallet: 'TELCO' },
    amount: 100,
  });
  await page.goto('/marketplace/recovery');
  await page.getByLabel('Une adresse de ma liste').tap();
  await page.getByRole('combobox').selectOption('Bureau, Main Mall');
  await tap(page, 'En agence');
  await page.getByLabel('Ville').selectOption('Maun');
  await page.getByText('Corvane Maun').last().tap();
  await tap(page, 'Confirmer');
  const look = page.getByRole('dialog');
  await look.getByText('Corvane Maun').waitFor();
  await expect
    .poll(() => look.innerText())
    .toMatch(/Corvane Maun, Old Mall, Tsheko Road\s+Numéro à appeler\s+71\s00\s00\s01/);
  const orders = listen(page, ORDER);
  await look.getByText('Crédit', { exact: true }).tap();
  await look.getByRole('button', { name: 'Continuer' }).tap();
  await sees(page, 'Votre commande est dans « Mes commandes »');
  await sees(page, 'Corvane Maun, Old Mall, Tsheko Road');
  expect(JSON.parse(orders[0]!)).toMatchObject({
    modeLivraison: 'AGENCE',
    collectPointId: 4,
    msisdnLivraison: NALEDI,
    yyy: '',
    walletType: 'TELCO',
  });
});

test('an order that fails takes nothing, and says what is known', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '' });
  const { faults, marketplace } = sandbox.world;
  const own = marketplace.visitor(NALEDI);
  const { product } = fillCart(sandbox.world);
  own.addresses.push({ id: 900, address: 'Maun', latitude: -19.98, longitude: 23.42 });
  const orders = listen(page, ORDER);
  await page.goto('/marketplace/');
  await tap(page, 'Mon panier (1)');
  await tap(page, 'Commander');
  const order = async (address: string) => {
    await page.getByLabel('Une adresse de ma liste').tap();
    await page.getByRole('combobox').selectOption(address);
    await tap(page, 'Suivant');
    await page.getByLabel('Mon numéro, 71 00 00 01').tap();
    await tap(page, 'Confirmer');
  };
  const payIt = async () => {
    await page.getByRole('dialog').getByText('Corvane Money', { exact: true }).tap();
    await page.getByRole('dialog').getByRole('button', { name: 'Continuer' }).tap();
    await typePin(page, DEMO_PIN);
  };

  await order('Maun');
  await sees(page, 'Nous ne livrons pas encore aussi loin');
  expect(orders).toEqual([]);

  await tap(page, 'Précédent');
  await page.getByRole('combobox').selectOption('Bureau, Main Mall');
  await tap(page, 'Suivant');
  await tap(page, 'Confirmer');
  faults.set(ORDER, ['drop-before']);
  await payIt();
  await sees(page, 'nous ne savons pas si la commande est passée');
  await takeNote(page);
  await sees(page, 'Recevoir ma commande');

  await order('Bureau, Main Mall');
  marketplace.stock.set(product, 0);
  await payIt();
  await sees(page, 'Il n’en reste plus assez pour votre commande.');
  await tap(page, 'Fermer');
  // The checkout has closed, with the cart beneath it.
  await tap(page, 'Mon panier (1)');
  await sees(page, product.article.fr[0]);
});

test('what changes something by GET is sent once, too, when the line is cut', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '' });
  const { marketplace, faults } = sandbox.world;
  const [order] = marketplace.visitor(NALEDI).orders;
  order!.date = Date.now();
  const cuts: Fault[] = ['drop-after', 'drop-after'];
  faults.set(`/market/orders/annuler-commande/${order!.lines[0]!.number}`, cuts);
  await page.goto('/marketplace/my-order');
  await page.getByRole('button', { name: /^N° / }).first().tap();
  await tap(page, 'Annuler cet article');
  await tap(page, 'Oui');
  await sees(page, 'C’est annulé');
  expect(cuts).toHaveLength(1);
});

test('what hasn’t left yet is cancelled, and the money comes back', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '' });
  const { marketplace, ledger } = sandbox.world;
  const own = marketplace.visitor(NALEDI);
  const [order] = own.orders;
  order!.date = Date.now();
  const held = () => ledger.balance({ msisdn: NALEDI, wallet: '12' });
  const before = held();
  // What the list knows is in sight at once, and an opened order is read anew.
  const open = async (before = () => {}) => {
    await page.goto('/marketplace/my-order');
    const row = page.getByRole('button', { name: /^N° / }).first();
    await row.waitFor();
    before();
    const isRead = page.waitForResponse('**/orders/byClient');
    await row.tap();
    await isRead;
  };
  await open(() => {
    order!.date -= 60 * 60_000;
  });
  await sees(page, 'En route');
  order!.date = Date.now();
  await open();
  order!.date -= 60 * 60_000;
  await tap(page, 'Annuler cet article');
  await tap(page, 'Oui');
  await sees(page, 'L’article est déjà parti.');
  await sees(page, 'En route');

  order!.date = Date.now();
  await open();
  await tap(page, 'Annuler cet article');
  await tap(page, 'Non');
  expect(order!.lines[0]!.end).toBeUndefined();
  await tap(page, 'Annuler cet article');
  await tap(page, 'Oui');
  await sees(page, 'C’est annulé (commande 240117)');
  await sees(page, 'Mes commandes');
  expect(held() - before).toBe(order!.lines[0]!.price);

  // An order that is on no list any more leaves no empty page behind.
  order!.lines[0]!.end = undefined;
  await open();
  own.orders = [];
  await tap(page, 'Annuler cet article');
  await tap(page, 'Oui');
  await sees(page, 'Vous n’avez pas encore de commande.');
});

test('tickets are bought, handed on, and read at the door from the phone or from a picture', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '' });
  const own = sandbox.world.marketplace.visitor(NALEDI);
  own.tickets = [];
  await page.goto('/marketplace/my-tickets');
  await sees(page, 'Vous n’avez pas de billet.');
  await page.goto('/marketplace/?category=ÉVÉNEMENTS');
  await page.getByRole('button', { name: /Nuit des étoiles/ }).tap();
  const more = page.getByRole('group', { name: 'Tribune' }).getByRole('button', { name: 'Un de plus' });
  for (const _ of [1, 2]) await more.tap();
  await tap(page, 'Acheter');
  await sees(page, '2 × Tribune');
  await page.getByRole('dialog').getByText('Corvane Money', { exact: true }).tap();
  await page.getByRole('dialog').getByRole('button', { name: 'Continuer' }).tap();
  await typePin(page, DEMO_PIN);
  await sees(page, 'Vos billets sont dans « Mes billets »');
  await tap(page, 'Fermer');

  await page.goto('/marketplace/my-tickets');
  const tiles = page.getByRole('article');
  const handOnFirst = async (msisdn: string) => {
    await tap(page, 'Donner');
    await page.getByRole('dialog').getByText('Nuit des étoiles, Tribune').waitFor();
    await page.getByLabel('Numéro de téléphone').fill(msisdn);
    await page.getByRole('dialog').getByRole('button', { name: 'Donner' }).tap();
  };
  const [first, second] = own.tickets.map(({ code }) => code);
  await tiles.first().getByRole('button').first().tap();
  await tap(page, 'Donner');
  await page.getByLabel('Numéro de téléphone').fill(NALEDI);
  await sees(page, 'C’est votre propre numéro.');
  await tap(page, 'Annuler');
  await handOnFirst('71999999');
  await sees(page, 'Cette personne n’est pas encore chez Corvane.');
  await tap(page, 'Fermer');
  await expect.poll(() => tiles.count()).toBe(2);
  // Browsers send a call again whose answer was lost: it must not be taken for a second one.
  sandbox.world.faults.set(`/market/tickets/attribute/${THABO}/${first}`, ['drop-after']);
  await handOnFirst(THABO);
  await sees(page, `Vous avez donné le billet ${spacedNumber(String(first))} au 71 00 00 02.`);
  await tap(page, 'Fermer');
  await expect.poll(() => tiles.count()).toBe(1);

  await tiles.first().getByRole('button').first().tap();
  const [onScreen, onPicture] = ['screen.jpg', 'picture.jpg'].map((name) =>
    join(mkdtempSync(join(tmpdir(), 'yondo-ticket-')), name),
  ) as [string, string];
  await page.getByRole('img', { name: 'Code QR du billet' }).screenshot({ type: 'jpeg', path: onScreen });
  const download = page.waitForEvent('download');
  await tap(page, 'Enregistrer l’image');
  const picture = readFileSync(await (await download).path()).toString('base64');

  const door = await takePhone({ as: THABO, sandbox, camera: onScreen });
  const check = async () => {
    await door.page.goto('/marketplace/qrcode-validation');
    await tap(door.page, 'Scanner un billet');
  };
  await check();
  await sees(door.page, 'Billet valable : Entrée du site.');
  await page.setContent(`<img src="data:image/png;base64,${picture}" width="360">`);
  await page.getByRole('img').screenshot({ type: 'jpeg', path: onPicture });
  door.pointCameraAt(onPicture);
  await check();
  await sees(door.page, 'Billet valable : Contrôle.');
  await tap(door.page, 'Fermer');

  // A number that has been checked isn't checked again with whatever the next guest shows.
  const number = door.page.getByLabel('Numéro du billet');
  await expect.poll(() => number.inputValue()).toBe('');
  await number.tap();
  const type = async (digits: string) => {
    await door.page.keyboard.type(digits);
    await tap(door.page, 'Contrôler');
  };
  await type('11223344');
  await sees(door.page, 'Ce billet n’existe pas.');
  await tap(door.page, 'Fermer');
  await expect.poll(() => hasFocus(number)).toBe(true);
  await type(second!);
  await sees(door.page, 'Billet valable : Place.');
  await tap(door.page, 'Fermer');
  await door.page.getByText('Déjà contrôlés').tap();
  await sees(door.page, 'Nuit des étoiles');
});

test('an agent finds the customer, and only the right code ends the delivery', async () => {
  const { page, sandbox } = await takePhone({ as: THABO, position: GABORONE });
  const { world } = sandbox;
  await page.goto('/marketplace/delivery-itinerary');
  const number = page.getByPlaceholder('Numéro de la commande');
  await number.fill('999');
  await tap(page, 'Chercher');
  await sees(page, 'Aucune commande à livrer n’a ce numéro.');
  await tap(page, 'Fermer');
  await number.fill('240117');
  await tap(page, 'Chercher');
  await sees(page, 'Naledi Kgosi');
  await sees(page, /1,3\skm · \d+ min/);

  const deliver = async (code: () => string) => {
    await tap(page, 'Livrer');
    const field = page.getByLabel('Code reçu par le client');
    // Before that none has been sent.
    await field.waitFor();
    await field.fill(code());
    await tap(page, 'Confirmer');
  };
  const sentCode = () => world.deliveryCodes.of('240117');
  const problem = page.getByRole('dialog', { name: 'Quelque chose n’a pas marché' });
  world.faults.set('/market/commande/send-otp', [{ status: 502, after: true }]);
  await tap(page, 'Livrer');
  await tap(problem, 'Fermer');
  const first = sentCode();
  await deliver(() => {
    expect(sentCode(), 'the customer gets no second code').toBe(first);
    return '0';
  });
  await sees(page, 'Ce code est faux.');
  await tap(page, 'Fermer');
  const proofs = listen(page, '/validateSignature');
  world.faults.set('/market/commande/validateSignature', [{ status: 502, after: true }]);
  await deliver(sentCode);
  await tap(problem, 'Fermer');
  // The delivery is confirmed already: the right code is no wrong one now.
  await tap(page, 'Confirmer');
  await sees(page, 'La livraison est confirmée.');
  expect(JSON.parse(proofs[0]!)).toMatchObject({
    numCommande: '240117',
    msisdnSender: THABO,
    msisdnClient: NALEDI,
  });
  await tap(page, 'Fermer');
  await expect.poll(() => number.inputValue()).toBe('');
  await expect.poll(() => page.getByText('Naledi Kgosi').count()).toBe(0);

  const customer = await takePhone({ as: NALEDI, sandbox });
  const lookups = listen(customer.page, '/market/commande');
  await customer.page.goto('/marketplace/delivery-itinerary');
  await sees(customer.page, 'Cette page est réservée aux livreurs.');
  expect(lookups).toEqual([]);
  // Taken on a moment later, she gets in, and from then on the phone knows it.
  world.customer(NALEDI).shopProfile = 'LIVREUR';
  await customer.page.goto('/marketplace/delivery-itinerary');
  await customer.page.getByPlaceholder('Numéro de la commande').waitFor();
  world.faults.set('/market/configuration/getValue', 'stall');
  await customer.page.reload();
  await customer.page.getByPlaceholder('Numéro de la commande').waitFor({ timeout: 10_000 });
});

test('numbers and places are kept for deliveries', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, position: GABORONE, path: '' });
  const own = sandbox.world.marketplace.visitor(NALEDI);
  await page.goto('/marketplace/number-delivery');
  const add = async () => {
    await tap(page, 'Ajouter');
    await page.getByLabel('Numéro de téléphone').fill('+267 71 00 00 05');
    await page.getByRole('dialog').getByRole('button', { name: 'Ajouter' }).tap();
  };
  await add();
  await sees(page, 'Le numéro est dans votre liste.');
  await tap(page, 'Fermer');
  await sees(page, '71 00 00 05');
  expect(own.numbers.at(-1)).toMatchObject({ msisdn: '71000005', type: '' });
  await add();
  await sees(page, 'Vous l’avez déjà dans votre liste.');
  await tap(page, 'Fermer');
  await tap(page, 'Supprimer 71 00 00 05');
  await tap(page, 'Annuler');
  expect(own.numbers).toHaveLength(2);

  await page.goto('/marketplace/adress-delivery');
  await tap(page, 'Ajouter');
  const search = page.getByPlaceholder('Chercher un lieu');
  // Whatever is typed takes the place of the address that stands there already.
  await expect.poll(() => search.inputValue()).toContain('Gaborone');
  await search.tap();
  await page.keyboard.type('gaborone');
  await sees(page, 'Choisissez l’un des lieux proposés');
  // All of them can be reached, also above the keyboard.
  const { width, height } = page.viewportSize()!;
  await page.setViewportSize({ width, height: height / 2 });
  const places = page.locator('search ul');
  await drag(places, { down: -100 });
  await expect.poll(() => places.evaluate(({ scrollTop }) => scrollTop)).toBeGreaterThan(50);
  await page.setViewportSize({ width, height });
  await page.getByRole('button', { name: /^Main Mall/ }).tap();
  await expect.poll(() => search.inputValue()).toContain('Main Mall');
  // The only place of that name needs no tap of its own.
  await search.tap();
  await page.keyboard.type('river');
  await page.getByRole('status').getByText('River Walk').waitFor();
  await tap(page, 'Confirmer');
  await page.getByLabel('Comment l’appelez-vous ?').fill('Chez Maman');
  await page.getByRole('dialog').getByRole('button', { name: 'Ajouter' }).tap();
  await sees(page, 'L’adresse est dans votre liste.');
  expect(own.addresses.at(-1)).toMatchObject({
    address: 'Chez Maman',
    latitude: -24.6762,
    longitude: 25.9362,
    tel: NALEDI,
  });
});

/** With one thing for 30 P. */
function fillCart({ marketplace }: World) {
  const product = [...marketplace.stock.keys()].find(({ article }) => article.drawing === 'oranges')!;
  const line = { id: 1, product, quantity: 1 };
  marketplace.visitor(NALEDI).cart = [line];
  return line;
}

/** The bodies of what the phone sends to an address from now on. */
function listen(page: Page, path: string): string[] {
  const sent: string[] = [];
  page.on('request', (request) => {
    if (request.url().includes(path)) sent.push(request.postData() ?? '');
  });
  return sent;
}
