/*
 * Follows favourites from where they are added to where they are used: payment, the services on
 * home, the settings list and the transfer form. What the customer sees is checked against what
 * the page sends and, once, against what the phone has stored. A sandbox holds the saved
 * favourites, so handing the same one to a second phone shows what carries over from the first.
 * Its faults refuse, drop or stall chosen paths until they are cleared.
 */
import type { Locator, Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { hasFocus, sees, tap } from './support/fingers';
import { keptOnPhone } from './support/phoneMemory';
import { takePhone } from './support/takePhone';

const NALEDI = '71000001';

test('a shop is kept with all that belongs to it, renamed, and paid from the list', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '/zmy/qrcode-payment/' });
  // Collects the bodies of requests that change favourites; reading the list is left out, so the
  // order here is the order of saves.
  const sent: unknown[] = [];
  page.on('request', (request) => {
    if (request.url().includes('/favorites') && request.method() !== 'GET') sent.push(request.postDataJSON());
  });
  await page.getByLabel('Code du commerçant').pressSequentially('246810');
  await page.getByLabel('Montant').tap();
  await sees(page, 'Station Riverside');
  await page.getByRole('switch', { name: 'Ajouter aux favoris' }).tap();
  await page.getByLabel('Nom').fill('Shop');
  await tap(page, 'Enregistrer');
  await sees(page, 'Ajouté à vos favoris');
  await page.getByLabel('Code du commerçant').fill('');

  await tap(page, 'Gérer');
  // The refusal wraps its text in codes, and the test looks for the part after MESSAGE.
  sandbox.world.faults.set('/favorites/FAVS.SERVICE.MERCHANTS', {
    status: 400,
    message: 'CODE:X;MESSAGE:Nom pris',
  });
  await tap(page, 'Renommer Shop');
  await page.getByRole('textbox', { name: 'Nom' }).fill('Le garage');
  await tap(page, 'Enregistrer');
  await sees(page, 'Nom pris');
  sandbox.world.faults.clear();
  // Nothing is typed again: the refused form has to keep the new name for this second attempt.
  await tap(page, 'Enregistrer');
  await page.getByRole('button', { name: /^Le garage/ }).waitFor();
  const shop = { key: 'FAVS.SERVICE.MERCHANTS', value: '246810', extra: { agentCode: '90246810' } };
  // One body for the creation, one for the refused renaming and one for the repeat. A renaming
  // sends the whole favourite, so the agentCode has to come along each time.
  expect(sent).toEqual([
    { ...shop, name: 'Shop' },
    { ...shop, name: 'Le garage' },
    { ...shop, name: 'Le garage' },
  ]);

  // With requests for favourites dropped, the shop must still be listed after a reload. The list
  // for another service has nothing to show and offers a retry instead.
  sandbox.world.faults.set('/favorites', 'drop-before');
  await page.reload();
  await page.getByRole('button', { name: /^Le garage/ }).waitFor();
  await page.getByLabel('Favoris pour').selectOption('Retirer de l’argent');
  await page.getByRole('alert').getByRole('button', { name: 'Réessayer' }).waitFor();
});

test('four services of the customer’s choice stand on home, in that order, on a slow network too', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI });
  // This answer never arrives during the test, so home has to show its default services without
  // it.
  sandbox.world.faults.set('/ui/usages', 'stall');
  const defaults = ['Forfaits internet', 'Forfaits appels', 'Scanner', 'Eau et électricité'];
  await servicesOn(page).getByRole('button', { name: defaults[0] }).waitFor();
  await tap(page, 'Choisir');
  const sheet = page.getByRole('dialog', { name: 'Choisissez quatre services' });
  await sheet.getByRole('button', { name: 'Boutique', exact: true }).waitFor();
  const leadingNowhere = sheet.getByRole('button', { name: /^(Voyage|Facture mensuelle)$/ });
  await expect.poll(() => leadingNowhere.count()).toBe(0);
  const choose = (name: string) => sheet.getByRole('button', { name, exact: true }).tap();
  const wanted = ['Frais', 'Parrainage', 'Aide', 'Netvo'];
  // A tap on a chosen service takes it out. The four defaults hold the places at first, so the
  // first four taps empty them; Boutique, Frais, Parrainage and Aide then fill them. Netvo would
  // be the fifth and is refused. Taking Boutique out leaves three, too few to save, and Netvo then
  // gets place 4, which gives the order in wanted.
  for (const name of [...defaults, 'Boutique', ...wanted.slice(0, 3)]) await choose(name);
  await choose('Netvo');
  await sees(page, '4 services au plus');
  await choose('Boutique');
  await expect.poll(() => sheet.getByRole('button', { name: 'Enregistrer' }).isDisabled()).toBe(true);
  await choose('Netvo');
  await expect.poll(() => sheet.locator('[data-place="4"]').innerText()).toBe('Netvo');

  // A refused save must leave the sheet open with all four choices, so that the next tap on the
  // button can send them again.
  sandbox.world.faults.set('/favorites/bulk-add', { status: 400, message: 'Pas maintenant, merci.' });
  await sheet.getByRole('button', { name: 'Enregistrer' }).tap();
  await sees(page, 'Pas maintenant, merci.');
  await expect.poll(() => sheet.locator('[data-place]').count()).toBe(4);
  sandbox.world.faults.clear();
  // Clearing removes every fault, the stalled usages too, so that one is set again.
  sandbox.world.faults.set('/ui/usages', 'stall');
  // The wait starts before the tap and is awaited after it; started later, it could miss the
  // request.
  const saved = page.waitForRequest('**/favorites/bulk-add');
  await sheet.getByRole('button', { name: 'Enregistrer' }).tap();
  expect((await saved).postDataJSON()).toHaveLength(4);
  const shown = () => servicesOn(page).getByRole('button').allInnerTexts();
  // The button that opens the sheet comes before the tiles in the section, hence the extra first
  // entry.
  await expect.poll(shown).toEqual(['Choisir', ...wanted]);
  const opener = servicesOn(page).getByRole('button', { name: 'Choisir' });
  await expect.poll(() => hasFocus(opener)).toBe(true);
  await page.goto('/settings/favorites/HOME.FAV_SERVICES');
  const rows = page.getByRole('list').getByRole('listitem');
  await expect.poll(() => rows.allInnerTexts()).toEqual(wanted);

  // The same sandbox with a new phone: the choice is saved for the customer, but this phone has
  // not stored it yet.
  const { page: newPhone } = await takePhone({ sandbox });
  let answer = () => {};
  // Holds the request for the home favourites until the test calls answer, which does nothing
  // before such a request has come.
  await newPhone.route('**/favorites?code=HOME*', (route) => {
    answer = () => void route.continue();
  });
  await newPhone.goto(sandbox.world.codes.loginLink(NALEDI));
  const service = (name: string) => servicesOn(newPhone).getByRole('button', { name });
  await service('Scanner').waitFor();
  answer();
  // Once the choice is in the phone's storage, the late answer has been taken in. Without this
  // wait the next check could pass merely because nothing had arrived.
  await expect.poll(() => keptOnPhone(newPhone, 'nerio')).toHaveProperty('shownServicesHOME');
  // A tile never moves under the finger.
  const shownThere = () => servicesOn(newPhone).getByRole('button').allInnerTexts();
  // Read once rather than polled, because the tiles must still be the defaults at this moment. The
  // new order is due after leaving home and coming back.
  expect(await shownThere()).toEqual(['Choisir', ...defaults]);
  await tap(newPhone, 'Ma ligne');
  await newPhone.waitForURL('**/telco/');
  await newPhone.goBack();
  await expect.poll(shownThere).toEqual(['Choisir', ...wanted]);
});

test('what is added by hand goes through the form that it is for, and stands there once', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '/settings/favorites/FAVS.SERVICE.CASHOUT' });
  // Ends with the tap on save and waits for no outcome, so it serves for refused entries as well
  // as accepted ones.
  const add = async (name: string, value: string) => {
    await tap(page, 'Ajouter');
    await page.getByRole('textbox', { name: 'Nom' }).fill(name);
    await page.getByRole('textbox', { name: 'Numéro ou code' }).fill(value);
    await tap(page, 'Enregistrer');
  };
  await add('Mon agent', 'pas un code !');
  await sees(page, 'Ce service ne prend pas ce numéro');
  // The refused form is still open with its name, so the number alone is replaced. Dashes between
  // the digits are accepted.
  await page.getByRole('textbox', { name: 'Numéro ou code' }).fill('90-12-34');
  await tap(page, 'Enregistrer');
  await page.getByRole('button', { name: /^Mon agent/ }).waitFor();

  // An earlier release has kept this one as it was typed.
  const [request] = await Promise.all([
    page.waitForRequest('**/favorites?code=FAVS.SERVICE.ZMY_TRANSFERT'),
    page.goto('/settings/favorites/FAVS.SERVICE.ZMY_TRANSFERT'),
  ]);
  const old = { key: 'FAVS.SERVICE.ZMY_TRANSFERT', value: '71 00 00 04', name: 'Kabo', extra: null };
  const headers = await request.allHeaders();
  // Posted directly with the headers of the page's own request, past the form, so that the value
  // is kept with its spaces.
  await page.request.post(`${sandbox.url}/api/favorites`, { data: old, headers });
  await page.reload();
  await page.getByRole('button', { name: /^Kabo/ }).waitFor();
  // Kept again, it would lose its name without a word.
  await add('Plombier', '+267 71000004');
  // The number typed with +267 and no spaces has to be recognised as the stored 71 00 00 04, so
  // the two cannot be compared as plain text.
  await sees(page, 'Déjà dans vos favoris, sous le nom « Kabo ».');
  await tap(page, 'Annuler');
  await tap(page, 'Renommer Kabo');
  await page.getByRole('textbox', { name: 'Nom' }).fill('Kabo Dintwe');
  await tap(page, 'Enregistrer');
  await page.getByRole('button', { name: /^Kabo Dintwe/ }).waitFor();
  await page.goto('/zmy/transfert/from-wallet/');
  await sees(page, 'Kabo Dintwe');
  // The favourite and its number must not turn up as two entries on the transfer page.
  expect(await page.getByText('71 00 00 04').count()).toBe(1);
});

test('a favourite goes to the page that has asked for it, if it is one of the app’s own', async () => {
  const { page } = await takePhone({ as: NALEDI, path: '' });
  // The target is encoded because it may have a query of its own; otherwise its question mark and
  // parameters would mix with those of the settings address.
  const pick = async (redirect: string) => {
    await page.goto(
      `/settings/favorites/FAVS.SERVICE.ZMY_TRANSFERT?redirect=${encodeURIComponent(redirect)}`,
    );
    await page.getByRole('button', { name: /^Thabo/ }).tap();
  };
  // The first begins with a slash like a path, yet a browser reads it as another host. The second
  // is a path of the app's own form that leads to no page. Both must leave the customer on the
  // favourites.
  for (const nowhere of ['//evil.example/x', '/gone']) {
    await pick(nowhere);
    await sees(page, /^Ce lien ne mène nulle part/);
    expect(page.url()).toContain('/settings/favorites/');
  }
  await pick('/zmy/transfert/from-wallet/?amount=5');
  await page.getByText('71 00 00 02').first().waitFor();
  // The amount in the target's query has to survive when the chosen number is added to it.
  await expect.poll(() => page.getByRole('textbox', { name: 'Montant' }).inputValue()).toBe('5');
});

/**
 * Looks inside the one section with this heading, so that buttons of the same name elsewhere on
 * home are not counted.
 */
function servicesOn(page: Page): Locator {
  return page.locator('section', { has: page.getByRole('heading', { name: 'Mes services' }) });
}

test('a screen reader hears which page has opened, and goes on there when a favourite has gone', async () => {
  const { page } = await takePhone({ as: NALEDI, path: '/settings/favorites' });
  const inFocus = () => page.evaluate(() => document.activeElement?.getAttribute('aria-label'));
  await expect.poll(inFocus).toBe('Mes favoris');
  await expect.poll(() => page.title()).toBe('Mes favoris – Yondo');
  // The row and its button disappear with the favourite. Focus goes to the question first and must
  // then land on the page's label, not get lost with the removed button.
  await tap(page, 'Supprimer Thabo Moeti');
  await expect.poll(inFocus).toMatch(/de vos favoris/);
  await tap(page, 'Supprimer');
  await expect.poll(inFocus).toBe('Mes favoris');
});
