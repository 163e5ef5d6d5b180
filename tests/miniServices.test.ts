import type { Page, Route } from 'playwright-core';
import { expect, onTestFinished, test, vi } from 'vitest';
import { computed, dynamic } from '../sandbox/miniApps/elements';
import { PLATFORM_ID } from '../sandbox/operator/appSettings';
import { REMOTE_CONFIGURATION } from '../sandbox/operator/remoteConfiguration';
import { DEMO_PIN } from '../sandbox/world/customers';
import type { World } from '../sandbox/world/World';
import { contrast } from '../src/widgets/theme/readableColors';
import { filmCode } from './support/filmCode';
import { hasFocus, sees, swipeBack, takeNote, tap } from './support/fingers';
import { holdAnswer } from './support/holdAnswer';
import { keptOnPhone } from './support/phoneMemory';
import { publishPage } from './support/publishPage';
import { signOut } from './support/signOut';
import { takePhone } from './support/takePhone';

const NALEDI = '71000001';
const THABO = '71000002';
const PLATFORM = `/platform/api/v1/c/apps/${PLATFORM_ID}`;
const FEES = `/mini-services/${PLATFORM_ID}/SCHOOL_FEES`;
const REPORT = `/mini-services/${PLATFORM_ID}/REPORT`;
const GUIDE = `/mini-services/${PLATFORM_ID}/TOWN_GUIDE`;

const PHOTO = 'tests/support/concert.jpg';
const FILM = 'sandbox/films/savanna.webm';

const callsOf = (world: World, part: string) => world.platformCalls.filter(({ path }) => path.includes(part));
const field = (page: Page, name: string) => page.getByRole('textbox', { name });

async function pickFile(page: Page, opener: string, file: string): Promise<void> {
  const asked = page.waitForEvent('filechooser');
  await tap(page, opener);
  await tap(page, 'Galerie');
  const chooser = await asked;
  // iPhones forget a field that is on no page.
  expect(await chooser.element().evaluate((it) => it.isConnected)).toBe(true);
  await chooser.setFiles(file);
}

test('nobody types the PIN on a page that couldn’t show its receipt', async () => {
  const { page } = await takePhone({ as: NALEDI, path: '' });
  await page.route('**/assets/resultBuiltins-*.js', (route) => route.abort());
  const button = (text: string, script: string) => ({ type: 'ZButton', text, click_event: script });
  await publishPage(page, { type: 'Root', body: button('Code', 'getPin()') });
  await tap(page, 'Code');
  await page.getByRole('dialog').getByText('code secret').waitFor();
  await publishPage(page, { type: 'Root', body: button('Payer', 'getPin(); showWuruResume({})') });
  await tap(page, 'Payer');
  await sees(page, 'Yondo doit redémarrer');
});

test('a link puts no words of its own into a last look, nor into the name of a shelf', async () => {
  const words = 'Appelez le 71 99 99 99';
  const look = `/mini-services/${PLATFORM_ID}/LAST_LOOK?payee=${words}&about=${words}&payment=${words}&amount=500&fee=0`;
  const { page } = await takePhone({ as: NALEDI, path: look });
  await page.waitForURL('**/home/**');
  await page.goto(`/marketplace/detailed-shop/11?title=${words}`);
  await page.getByRole('heading', { name: 'Téléphones' }).waitFor();
  await expect.poll(() => page.getByText(words).count()).toBe(0);
});

test('school fees are found, reckoned while they are typed, and paid once', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: FEES });
  const { world } = sandbox;
  const paid = () => callsOf(world, 'school/pay');
  await field(page, 'Quelle école ?').fill('kasane');
  await page.getByText('Chobe Junior Secondary').tap();
  await field(page, 'Numéro de l’élève').waitFor();
  // Which school it was for can't be known again.
  await page.reload();
  await field(page, 'Quelle école ?').fill('kasane');
  await page.getByText('Chobe Junior Secondary').tap();

  await tap(page, 'Payer');
  await sees(page, 'Ce champ ne peut pas être vide.');
  await expect.poll(() => hasFocus(field(page, 'Numéro de l’élève'))).toBe(true);

  await field(page, 'Numéro de l’élève').pressSequentially('1234556');
  await sees(page, 'Le numéro a six chiffres.');
  await field(page, 'Numéro de l’élève').fill('123456');
  await field(page, 'Montant').pressSequentially('12,50');
  await sees(page, 'Entrez un montant sans virgule.');
  await sees(page, '12,50 P');
  await field(page, 'Montant').fill('1250');
  await sees(page, '1 256,25 P');
  await tap(page, 'Payer');
  await sees(page, 'Confirmez le paiement');
  await sees(page, 'Élève 123456, trimestre 1');
  await page.goBack();
  expect(paid()).toEqual([]);

  world.faults.set(`${PLATFORM}/exec/school/pay`, 'drop-after');
  await tap(page, 'Payer');
  await tap(page, 'Continuer');
  await typePin(page, '1111');
  await sees(page, /nous ne savons pas si/);
  await tap(page, 'Fermer');
  await expect.poll(() => field(page, 'Montant').inputValue()).toBe('');
  world.faults.clear();

  await field(page, 'Numéro de l’élève').fill('123456');
  await field(page, 'Montant').fill('1250');
  await tap(page, 'Payer');
  await tap(page, 'Continuer');
  await sees(page, /code secret pour payer 1.256,25.P à Chobe Junior Secondary/);
  await typePin(page, DEMO_PIN);
  await sees(page, 'Frais scolaires payés');
  await sees(page, '1 256,25 P');
  await page.getByRole('dialog').getByText('Trimestre').waitFor();
  // What is left, without another PIN.
  await sees(page, '961,35 P');
  expect(paid()).toHaveLength(2);
  expect(paid()[1]).toMatchObject({ dna: `${PLATFORM_ID}:SCHOOL_FEES_PAY`, headers: { __userid__: NALEDI } });
  expect(JSON.parse(paid()[1]!.body)).toMatchObject({
    school: 'CHO',
    pupil: '123456',
    term: '1',
    amount: 1250,
  });
  expect(paid()[1]!.body).not.toContain(DEMO_PIN);
  await tap(page, 'Fermer');
  await sees(page, 'Frais scolaires');
});

test('whoever has to try again finds the account marked that was to pay', async () => {
  const { page } = await takePhone({ as: NALEDI, path: FEES });
  await field(page, 'Quelle école ?').fill('kasane');
  await page.getByText('Chobe Junior Secondary').tap();
  await field(page, 'Numéro de l’élève').fill('123456');
  await field(page, 'Montant').fill('50');
  const account = page.getByRole('radio', { name: 'Frais scolaires' });
  await tap(page, 'Payer');
  await account.check();
  await tap(page, 'Continuer');
  await sees(page, /code secret pour payer/);
  await page.context().setOffline(true);
  await typePin(page, DEMO_PIN);
  await sees(page, 'Aucun argent n’est parti.');
  await page.context().setOffline(false);
  await tap(page, 'Fermer');
  await tap(page, 'Payer');
  await expect.poll(() => account.isChecked()).toBe(true);
  await tap(page, 'Continuer');
  await sees(page, /code secret pour payer/);
  // A shortcut types nothing, and "enter" doesn't press a tapped digit once more.
  await page.keyboard.press('Control+1');
  await tap(page, DEMO_PIN.slice(0, 1));
  await page.keyboard.type(DEMO_PIN.slice(1));
  await page.keyboard.press('Enter');
  await sees(page, 'Nouveau solde (Frais scolaires)');
});

test('a page waits for all of its fields, and one that can’t be drawn says so', async () => {
  const { page } = await takePhone({ as: NALEDI, path: FEES });
  let goOn = () => {};
  const held = new Promise<void>((resolve) => {
    goOn = resolve;
  });
  await page.route('**/Segment-*.js', (route) => held.then(() => route.continue()));
  await field(page, 'Quelle école ?').fill('kasane');
  await page.getByText('Chobe Junior Secondary').tap();
  await field(page, 'Quelle école ?').waitFor({ state: 'hidden' });
  await page.getByRole('button', { name: 'Retour' }).waitFor();
  await expect.poll(() => page.getByRole('button', { name: 'Payer' }).count()).toBe(0);
  goOn();
  await page.getByRole('button', { name: 'Payer' }).waitFor();
  await expect.poll(() => page.getByRole('group', { name: 'Trimestre' }).isVisible()).toBe(true);

  await publishPage(page, { type: 'Root', scrollable: 'false', body: { type: 'Text', data: 'x' } });
  await sees(page, 'Cette page ne peut pas s’afficher pour le moment.');
  await tap(page, 'Retour');
  await sees(page, 'Bonjour Naledi');
});

test('a page may greet its customer, and a tap on a locked field opens what the box around it does', async () => {
  const { page } = await takePhone({ as: NALEDI });
  const town = { type: 'TextField', name: 'town', labelText: 'Ville', disableIf: 'true' };
  const note = { type: 'TextField', name: 'note', labelText: 'Note' };
  const body = {
    type: 'Container',
    click_event: "alert('Maun ?')",
    child: { type: 'Column', children: [dynamic("toast('Dumela')"), note, town] },
  };
  await publishPage(page, { type: 'Root', body });
  await sees(page, 'Dumela');
  await field(page, 'Note').tap();
  // No button: the browser has no tap for it.
  await field(page, 'Ville').tap({ force: true });
  await sees(page, 'Maun ?');
  await expect.poll(() => page.getByText('Maun ?').count()).toBe(1);
});

test('what stands before and after an answer has scripts of its own, and a list may have a look of its own', async () => {
  const { page } = await takePhone({ as: NALEDI });
  const sign = (data: string) => ({ type: 'IonIcon', data, click_event: `toast('${data}')` });
  const beside = (name: string) => ({
    name,
    leading: sign(`before-${name}`),
    trailing: sign(`after-${name}`),
  });
  const items = [
    { key: 'GAB', label: 'Gaborone' },
    { label: 'Maun', value: 'MUB' },
  ];
  const fields = [
    { type: 'DateTime', ...beside('day') },
    { type: 'FormSlider', ...beside('share'), min: 0, max: 9 },
    {
      type: 'Dropdown',
      ...beside('town'),
      items,
      dropdownColor: 'theme:surface',
      style: { color: '#1a237e' },
    },
  ];
  await publishPage(page, {
    type: 'Root',
    body: { type: 'Form', id: 'trip', child: { type: 'Column', children: fields } },
  });
  for (const name of ['day', 'share', 'town'].flatMap((field) => [`before-${field}`, `after-${field}`])) {
    await tap(page, name);
    await sees(page, name);
  }
  await page.getByRole('combobox').tap();
  const town = page.getByRole('option', { name: 'Maun' });
  expect(await town.evaluate((it) => getComputedStyle(it).color)).toBe('rgb(26, 35, 126)');
  await town.tap();
  await expect.poll(() => page.getByRole('combobox').inputValue()).toBe('1');
});

test('electricity is bought for a meter, and a bill for water is paid once', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '/zmy/bills' });
  const { ledger } = sandbox.world;
  const pay = async () => {
    await tap(page, 'Continuer');
    await typePin(page, DEMO_PIN);
  };
  await page.getByText('Électricité', { exact: true }).tap();
  await tap(page, 'Chercher');
  await sees(page, 'Ce champ ne peut pas être vide');
  await field(page, 'Un autre compteur').fill('143 7100 0002');
  await tap(page, 'Chercher');
  await sees(page, 'Plot 311, Molepolole');
  await tap(page, 'Acheter');
  await sees(page, 'Ce champ ne peut pas être vide');
  await tap(page, '20 P');
  await tap(page, 'Acheter');
  await page.getByText('Épargne').tap();
  await tap(page, 'Continuer');
  await typePin(page, '1111');
  await sees(page, /^Code secret incorrect/);
  await typePin(page, DEMO_PIN);
  await sees(page, /^\d{4}( \d{4}){4}$/);
  // What that account still holds.
  await sees(page, '879 P');
  await tap(page, 'Fermer');
  expect(ledger.history('Botswana Power')[0]).toMatchObject({
    from: { msisdn: NALEDI, wallet: '21' },
    amount: 20,
    fee: 1,
    reason: '14371000002',
  });

  await page.goBack();
  await page.getByText('Eau', { exact: true }).tap();
  await page.getByText('119,70 P avant le').tap();
  await tap(page, 'Payer');
  await pay();
  await tap(page, 'Fermer');
  await sees(page, 'Rien à payer ce mois-ci');
  expect(ledger.history('Botswana Water')[0]).toMatchObject({ amount: 119.7, reason: '5271000001' });

  // Somebody else pays this one at the same moment.
  await page.getByText('133 P avant le').tap();
  await tap(page, 'Payer');
  ledger.pay({ msisdn: THABO, wallet: '12' }, 'Botswana Water', {
    service: 'BILLPAY',
    amount: 133,
    reason: '5371000001',
  });
  await pay();
  await sees(page, /^Cette facture est déjà payée/);
  await tap(page, 'Fermer');
  await expect.poll(() => page.getByText('Rien à payer ce mois-ci').count()).toBe(2);

  // Whoever doesn't know whether a bill is paid can't pay it once more.
  await field(page, 'Un autre numéro de client').fill('52 7100 0002');
  await tap(page, 'Chercher');
  await tap(page, 'Payer');
  sandbox.world.faults.set(`${PLATFORM}/exec/water/pay`, 'drop-after');
  await pay();
  await sees(page, /nous ne savons pas si/);
  await takeNote(page);
  sandbox.world.faults.clear();
  await tap(page, 'Payer');
  await pay();
  await sees(page, /^Cette facture est déjà payée/);
});

test('a page pays with the PIN that its sheet has checked', async () => {
  const { page } = await takePhone({ as: NALEDI });
  const paid = vi.fn();
  await page.route('**/exec/shop/*', async (route) => {
    if (route.request().url().includes('/pay')) paid();
    await route.fulfill({ json: { status: 'OK', httpCode: 200, data: {} } });
  });
  const ask = `
    pin = getPin()[2]
    if (apiCall('shop.check', {pin: pin})['outcome'] == 'sent') {
      mapPut(OUTPUT, 'pin', pin)
      back()
    }`;
  const sheet = { type: 'Root', body: { type: 'ZButton', text: 'Code secret', click_event: ask } };
  const json = { code: 'ASK', name: 'Ask', version: '1', build: 1, uiData: JSON.stringify(sheet) };
  await page.route('**/services/ASK', (route) => route.fulfill({ json }));
  const pay = "modal('ASK', {}); answer = apiCall('shop.pay', {pin: _RET_['pin']}); alert(answer['outcome'])";
  await publishPage(page, { type: 'Root', body: { type: 'ZButton', text: 'Payer', click_event: pay } });
  await tap(page, 'Payer');
  await tap(page, 'Code secret');
  await typePin(page, DEMO_PIN);
  await sees(page, 'sent');
  expect(paid).toHaveBeenCalledOnce();
});

test('electricity that the app was closed over is told of, and its code is found again', async () => {
  const meters = `/mini-services/${PLATFORM_ID}/ELECTRICITY`;
  // The link doesn't say for which meter.
  const { page, sandbox } = await takePhone({ as: NALEDI, path: `${meters}_BUY` });
  const paid = () => callsOf(sandbox.world, 'power/buy');
  await page.getByText('Plot 8842').tap();
  await tap(page, '50 P');
  sandbox.world.faults.set(`${PLATFORM}/exec/power/buy`, 'stall-after');
  await tap(page, 'Acheter');
  await tap(page, 'Continuer');
  await typePin(page, DEMO_PIN);
  await sees(page, 'Paiement en cours');
  await expect.poll(() => paid().length).toBe(1);
  await swipeBack(page);
  await sees(page, 'Paiement en cours');

  await page.goto('/home/');
  await sees(page, /^Une demande avec votre code secret est restée sans réponse/);
  await takeNote(page);
  await page.goto(meters);
  await page.getByText('Plot 8842').tap();
  await sees(page, /^\d{4}( \d{4}){4}$/);
  expect(paid()).toHaveLength(1);
});

test('the word about a lost payment comes after the next one, however late the phone learns of it', async () => {
  const meters = `/mini-services/${PLATFORM_ID}/ELECTRICITY`;
  const { page, sandbox } = await takePhone({ as: NALEDI, path: meters });
  const { world } = sandbox;
  const buy = async () => {
    await page.getByText('Plot 8842').tap();
    await tap(page, '50 P');
    await tap(page, 'Acheter');
    await tap(page.getByRole('dialog'), 'Continuer');
    await page.getByText('Votre code secret pour payer').waitFor();
  };
  await buy();
  world.faults.set(`${PLATFORM}/exec/power/buy`, 'stall-after');
  await typePin(page, DEMO_PIN);
  await expect.poll(() => callsOf(world, 'power/buy').length).toBe(1);

  world.faults.clear();
  const endLoading = await holdAnswer(page, '**/assets/tellLostPayments-*.js');
  await page.goto(meters);
  await buy();
  endLoading('comes');
  await typePin(page, DEMO_PIN);
  await sees(page, 'Électricité achetée');
  const word = page.getByText(/^Une demande avec votre code secret est restée sans réponse/);
  expect(await word.count()).toBe(0);
  await tap(page, 'Fermer');
  await word.waitFor();
});

test('a code for electricity is found however late it comes, and a blocked customer gets a way out', async () => {
  const exec = `${PLATFORM}/exec/power`;
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '' });
  const { faults } = sandbox.world;
  faults.set(`${exec}/meters`, 'drop-before');
  await page.goto(`/mini-services/${PLATFORM_ID}/ELECTRICITY`);
  await sees(page, /^Pas de réponse/);
  faults.clear();
  const bookPurchase = (date = new Date()) =>
    sandbox.world.ledger.pay({ msisdn: NALEDI, wallet: '12' }, 'Botswana Power', {
      service: 'BILLPAY',
      amount: 50,
      reason: `142${NALEDI}`,
      date,
    });
  // Its code isn't the awaited one, although the app first sees it after the payment.
  bookPurchase(new Date(Date.now() - 3_600_000));
  faults.set(`${exec}/codes`, 'drop-before');
  await page.getByText('Plot 8842').tap();
  await sees(page, /^Vos derniers codes ne peuvent pas/);
  faults.clear();

  faults.set(`${exec}/buy`, 'drop-before');
  await tap(page, '50 P');
  const buy = async (pin: string) => {
    await tap(page, 'Acheter');
    await tap(page, 'Continuer');
    await typePin(page, pin);
  };
  await buy(DEMO_PIN);
  await sees(page, /nous ne savons pas si/);
  await takeNote(page);
  const codes = page.getByText(/^\d{4}( \d{4}){4}$/);
  await expect.poll(() => codes.count()).toBe(1);
  await sees(page, /^Pas encore de nouveau code/);
  faults.set(`${exec}/codes`, 'drop-before');
  await tap(page, 'Chercher mes codes');
  await sees(page, /^Vos derniers codes ne peuvent pas/);
  faults.clear();
  // As if the payment had been under way until now.
  bookPurchase();
  const look = page.getByRole('button', { name: 'Chercher mes codes' });
  // The page looks by itself, too: the button goes once there is nothing to look for.
  await look.tap({ timeout: 5000 }).catch(() => {});
  await expect.poll(() => codes.count()).toBe(2);
  await expect.poll(() => page.getByText('Pas encore de nouveau code').count()).toBe(0);

  await tap(page, '20 P');
  await buy('1111');
  for (const pin of ['1112', '1113']) {
    await sees(page, /^Code secret incorrect/);
    await typePin(page, pin);
  }
  await tap(page, 'Débloquer');
  await page.waitForURL('**/account/zmy/unlock-account');
  await expect.poll(() => page.getByRole('dialog').count()).toBe(0);
});

test('a report keeps what was entered until it has arrived, its pictures and its video too', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: REPORT });
  const { world } = sandbox;
  await page.getByText('Antenne abîmée').tap();
  await field(page, 'Où ?').fill('Bontleng');
  await field(page, 'En quelques mots').fill('L’antenne penche depuis dimanche.');
  await pickFile(page, 'Ajouter un fichier', PHOTO);
  await page.getByRole('button', { name: 'concert.jpg', exact: true }).waitFor();

  world.faults.set('/uploads', { status: 413 });
  await pickFile(page, 'Choisir un fichier', FILM);
  await sees(page, /Cette vidéo est trop lourde/);
  world.faults.set('/uploads', { status: 500 });
  await pickFile(page, 'Choisir un fichier', FILM);
  await sees(page, /La vidéo n’est pas partie/);
  world.faults.clear();
  await pickFile(page, 'Choisir un fichier', FILM);
  await sees(page, 'Vidéo envoyée');
  expect(world.uploads).toMatchObject([{ name: 'savanna.mp4' }]);

  world.faults.set(`${PLATFORM}/exec/report/send`, 'drop-before');
  await tap(page, 'Envoyer');
  await sees(page, /Rien n’est perdu/);
  await tap(page, 'OK');
  world.faults.clear();
  await tap(page, 'Envoyer');
  await sees(page, /Votre signalement porte le numéro/);
  expect(world.reports).toMatchObject([{ problem: 'MAST', place: 'Bontleng', film: 'U1' }]);
  // What is sent is a JPEG.
  expect(world.reports[0]?.photos).toEqual([expect.stringMatching(/^\/9j\//)]);
});

test('a list loads on at its end, a modal gives back what was chosen, and a page survives a reload', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: GUIDE });
  const asked = () => callsOf(sandbox.world, 'guide/places').map(({ body }) => JSON.parse(body));
  await tap(page, 'Changer');
  await page.getByText('Maun').tap();
  await page.getByText('Voir', { exact: true }).tap();
  await page.mouse.move(200, 500);
  await expect
    .poll(async () => {
      await page.mouse.wheel(0, 3000);
      return asked().map(({ town, from }) => `${town} ${from}`);
    })
    .toEqual(['MUB 0', 'MUB 8', 'MUB 16', 'MUB 23']);
  await expect.poll(() => page.getByText(/ (Museum|Lookout|Garden|Craft Village)$/).count()).toBe(23);

  await page.goto(GUIDE);
  await page.reload();
  await sees(page, 'Que voulez-vous faire ?');
});

test('in a page that stands still the list scrolls and loads on, and its heading and button stay', async () => {
  const { page } = await takePhone({ as: NALEDI, path: `/mini-services/${PLATFORM_ID}/PIECES_Scaffold` });
  const rows = page.getByText(/^\d+$/);
  await rows.first().waitFor();
  await page.mouse.move(200, 400);
  await expect
    .poll(async () => {
      await page.mouse.wheel(0, 3000);
      return rows.count();
    })
    .toBe(60);
  const isInSight = async (text: string) => {
    await page.mouse.wheel(0, 3000);
    return page.getByText(text, { exact: true }).evaluate((it) => {
      const { top, bottom } = it.getBoundingClientRect();
      return top >= 0 && bottom <= window.innerHeight;
    });
  };
  for (const text of ['Bonjour', 'Ouvrir', '60']) await expect.poll(() => isInSight(text)).toBe(true);
});

test('what a page holds takes the room that its author has given it', async () => {
  const { page } = await takePhone({ as: NALEDI });
  const text = (data: string) => ({ type: 'Text', data });
  const button = (label: string) => ({ type: 'ZButton', text: label });
  const chips = Array.from({ length: 9 }, (_, index) => ({
    type: 'Container',
    padding: '16,8,16,8',
    child: text(`Choix ${index}`),
  }));
  const middle = { type: 'Container', alignment: 'center', child: text('Tuile') };
  await publishPage(page, {
    type: 'Root',
    body: {
      type: 'Container',
      padding: '20,0,20,0',
      child: {
        type: 'Column',
        children: [
          { type: 'SizedView', size: { width: '100%' }, child: button('Large') },
          { type: 'ListView', children: [button('Rangée 1'), button('Rangée 2')] },
          { type: 'SizedView', width: 350, height: 90, child: { type: 'ImageView', url: 'baobab.jpg' } },
          {
            type: 'GridView',
            scrollDirection: 'horizontal',
            columnCount: 1,
            children: [text('Gauche'), text('Droite')],
          },
          {
            type: 'SingleChildScrollView',
            scrollDirection: 'horizontal',
            child: { type: 'Row', children: chips },
          },
          {
            type: 'Stack',
            children: [
              { type: 'Container', height: 80 },
              { type: 'Container', alignment: 'bottomRight', child: text('Coin') },
            ],
          },
          {
            type: 'GridView',
            columnCount: 2,
            children: [{ type: 'Card', borderOnForeground: true, semanticContainer: true, child: middle }],
          },
          {
            type: 'SizedView',
            height: 60,
            child: {
              type: 'GridView',
              scrollDirection: 'horizontal',
              columnCount: 1,
              children: Array.from({ length: 12 }, (_, index) => text(`Carré ${index}`)),
            },
          },
        ],
      },
    },
    bottom: button('En bas'),
  });
  const measure = async () => {
    const labels = ['Large', 'Rangée 2', 'Gauche', 'En bas', 'Choix 8', 'Coin', 'Tuile', 'Carré 11'];
    const whole = (label: string) => page.locator('button, span').filter({ hasText: label }).first();
    const boxes = await Promise.all(labels.map((label) => whole(label).boundingBox()));
    const [wide, row, left, bottom, chip, corner, tile, square] = boxes.map(
      (box) => box ?? { x: 0, y: 0, width: 0, height: 0 },
    );
    const picture = await page.locator('main img').boundingBox();
    return {
      picture: [picture?.width, picture?.height],
      wide: [wide!.x, wide!.width],
      secondRow: [row!.x, row!.y - wide!.y, row!.width],
      left: [left!.x, left!.width],
      bottom: [bottom!.x, bottom!.width],
      chipHasOneLine: chip!.height < 30,
      corner: [corner!.x + corner!.width, Math.round(corner!.y + corner!.height - chip!.y - chip!.height)],
      middleOfTile: Math.round(tile!.y + tile!.height / 2 - corner!.y - corner!.height),
      square: [square!.width, square!.height],
    };
  };
  await expect.poll(measure).toEqual({
    picture: [350, 90],
    wide: [20, 350],
    secondRow: [20, 96, 350],
    left: [20, 175],
    bottom: [12, 366],
    chipHasOneLine: true,
    corner: [370, 88],
    middleOfTile: 88,
    square: [60, 60],
  });
});

test('what has a width of its own, or must not be wider, keeps to that in a row', async () => {
  const { page } = await takePhone({ as: NALEDI });
  const text = (data: string) => ({ type: 'Text', data });
  const row = (...children: object[]) => ({ type: 'Row', children });
  await publishPage(page, {
    type: 'Root',
    body: {
      type: 'Column',
      children: [
        row({ type: 'WuruFileUploader', accept: 'image/*', target: 'photo', width: 120 }, text('Photo')),
        row({ type: 'Container', constraints: { maxWidth: 200 }, child: text('Oui') }, text('Hier')),
        row({ type: 'QRCode', data: 'tel:71000001', size: 500 }),
        row({ type: 'ZButton', text: 'Annuler' }, { type: 'ZButton', text: 'Confirmer mon paiement' }),
      ],
    },
  });
  await sees(page, 'Photo');
  const boxOf = async (label: string) => (await page.getByText(label, { exact: true }).boundingBox())!;
  expect((await boxOf('Photo')).x).toBe(120);
  expect((await boxOf('Hier')).x).toBeLessThan(40);
  expect((await page.getByRole('img', { name: 'QR' }).boundingBox())?.width).toBe(390);
  // The room at its neighbour's sides gives way before its own line breaks.
  expect((await boxOf('Confirmer mon paiement')).height).toBeLessThan(30);
});

test('a long text gives way to amounts and pictures, and a column or row takes the room there is', async () => {
  const { page } = await takePhone({ as: NALEDI });
  const text = (data: string) => ({ type: 'Text', data });
  const row = (...children: object[]) => ({ type: 'Row', children });
  const titled = (title: string, fontSize: number) => ({
    type: 'Column',
    children: [{ ...text(title), style: { fontSize } }, text('Hier')],
  });
  const ends = { type: 'Column', mainAxisAlignment: 'spaceBetween', children: [text('Haut'), text('Bas')] };
  const apart = { type: 'Column', children: [text('Haut'), { type: 'Spacer', flex: 1 }, text('Bas')] };
  const item = { type: 'SelectorItem', insetPadding: '0,0,0,0', child: ends };
  const choice = { type: 'Selector', name: 'ends', multiple: false, child: item };
  const sides = { type: 'Row', mainAxisAlignment: 'spaceBetween', children: [text('Nord'), text('Sud')] };
  const high = { type: 'Container', height: 90 };
  // It doesn't say where its elements stand: what is around it does.
  const plain = { type: 'Column', children: [text('Milieu')] };
  const tiles = { type: 'GridView', columnCount: 1, ratio: 2, children: [{ ...item, child: plain }] };
  const about = text('Total à payer pour ce trimestre, frais de dossier compris');
  await publishPage(page, {
    type: 'Root',
    body: {
      type: 'Column',
      children: [
        row({ type: 'ImageView', url: 'baobab.jpg', width: 90 }, about, text('P1,250.00')),
        row({ type: 'Padding', padding: '0,0,0,0', child: text('12 mars 2027') }, about),
        { ...high, child: row({ type: 'Expanded', child: ends }) },
        { ...high, alignment: 'center', child: ends },
        { ...high, child: { type: 'Center', child: apart } },
        { ...high, child: choice },
        row(
          { ...high, width: 90, child: { type: 'Center', child: plain } },
          { type: 'Expanded', child: { ...choice, name: 'tile', child: tiles } },
          text('Milieu'),
        ),
        // In what scrolls there is none.
        row({ type: 'SizedView', width: 9, height: 90 }, ends),
        {
          ...row({ type: 'SizedView', height: 90 }, text('Sol')),
          verticalDirection: 'up',
          crossAxisAlignment: 'start',
        },
        row(
          { type: 'ImageView', url: 'baobab.jpg', shape: 'avatar', radius: 45 },
          titled('Télécommunications', 30),
          text('P1,250.00'),
        ),
        row(titled('Remboursement', 24), titled('Francistown', 24), text('Sans engagement')),
        { type: 'Center', child: sides },
        { type: 'Container', alignment: 'center', child: sides },
        { type: 'Center', child: row(text('Nord'), { type: 'Expanded', child: text('Sud') }) },
        // Nothing in it stands apart.
        { type: 'Align', alignment: 'centerRight', child: row({ type: 'Flexible', child: text('Bord') }) },
        { ...choice, name: 'sides', child: { type: 'Column', children: [{ ...item, child: sides }] } },
        { type: 'ElevatedButton', child: sides },
        { type: 'Center', child: { type: 'TextField', name: 'town' } },
        { ...row(text('71 00 00 02'), text('Appelez')), textDirection: 'rtl' },
      ],
    },
  });
  const boxOf = async (label: string, index = 0) =>
    (await page.getByText(label).nth(index).boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
  const measure = async () => {
    const lines = (await Promise.all([boxOf('P1,250.00'), boxOf('12 mars 2027')])).map(
      ({ height }) => height,
    );
    const columns = [0, 1, 2, 3, 4].map(async (index) => {
      const [top, bottom] = await Promise.all([boxOf('Haut', index), boxOf('Bas', index)]);
      return bottom.y + bottom.height - top.y;
    });
    const rows = [0, 1, 2, 3, 4].map(async (index) => {
      const [left, right] = await Promise.all([boxOf('Nord', index), boxOf('Sud', index)]);
      return right.x + right.width - left.x;
    });
    const middles = await Promise.all([0, 1, 2].map((index) => boxOf('Milieu', index)));
    const titles = await Promise.all([boxOf('Remboursement'), boxOf('Francistown')]);
    const side = await boxOf('Bord');
    const pictures = await page.locator('main img').all();
    return {
      pictures: await Promise.all(pictures.map(async (it) => (await it.boundingBox())?.width)),
      rows: await Promise.all(rows),
      field: (await page.locator('[data-field]').last().boundingBox())?.width,
      lines,
      titles: titles.map(({ height }) => height),
      isAtSide: side.x > 300 && side.width > 0,
      middles: new Set(middles.map(({ y }) => Math.round(y))).size,
      columns: await Promise.all(columns),
      upwards: (await boxOf('Sol')).y - (await boxOf('Bas', 4)).y,
      // Its elements change places, its digits don't.
      turned: (await boxOf('71 00')).x - (await boxOf('Appelez')).x > 0,
      reads: await page.getByText('71 00').evaluate((number) => getComputedStyle(number).direction),
    };
  };
  await expect.poll(measure).toEqual({
    pictures: [90, 90],
    rows: [390, 390, 390, 388, 358],
    field: 390,
    lines: [21, 21],
    titles: [36, 36],
    isAtSide: true,
    middles: 1,
    columns: [90, 90, 90, 84, 42],
    upwards: 114,
    turned: true,
    reads: 'ltr',
  });
});

test('a picture fills the side that it is told to, and stays until the next one is here', async () => {
  const { page } = await takePhone({ as: NALEDI });
  const body = '<svg xmlns="http://www.w3.org/2000/svg" width="240" height="80"><circle r="40" /></svg>';
  const send = (route: Route) => route.fulfill({ body, contentType: 'image/svg+xml' });
  await page.route('**/display/wide.svg*', send);
  let goOn = () => {};
  const held = new Promise<void>((resolve) => {
    goOn = resolve;
  });
  await page.route('**/display/late.svg*', (route) => held.then(() => send(route)));
  const picture = { type: 'ImageView', width: 90, height: 90 };
  const changing = { ...picture, url: computed("stateGet('url') ?? 'wide.svg'"), gaplessPlayback: true };
  const next = { type: 'ZButton', text: 'Suivante', click_event: "stateSet('url', 'late.svg')" };
  await publishPage(page, {
    type: 'Root',
    body: {
      type: 'Column',
      children: [
        { ...picture, url: 'wide.svg', fit: 'fitHeight', alignment: 'centerLeft' },
        { type: 'Stated', child: { type: 'Column', children: [changing, next] } },
      ],
    },
  });
  const [whole, one] = [page.locator('main img').first(), page.locator('main img').last()];
  await expect.poll(() => whole.boundingBox()).toMatchObject({ x: 150, width: 270, height: 90 });
  const shown = () => one.evaluate((it: HTMLImageElement) => /\w+(?=.svg)/.exec(it.currentSrc)?.[0]);
  await expect.poll(shown).toBe('wide');
  const asked = page.waitForRequest('**/display/late.svg*');
  await tap(page, 'Suivante');
  await asked;
  expect(await shown()).toBe('wide');
  goOn();
  await expect.poll(shown).toBe('late');
});

test('a page or sheet with colours of its own stays light at night, all others turn dark', async () => {
  const { page } = await takePhone({ as: NALEDI, dark: true });
  const paper = { type: 'Container', color: '#ffffff', child: { type: 'Text', data: 'Papier' } };
  const look = (text: string) =>
    page.getByText(text, { exact: true }).evaluate((words) => {
      const ground = words.closest('[data-page], [role="dialog"]') ?? words;
      return [getComputedStyle(words).color, getComputedStyle(ground).backgroundColor];
    });
  await publishPage(page, { type: 'Root', body: paper });
  await expect.poll(() => look('Papier')).toEqual(['rgb(21, 26, 45)', 'rgb(246, 249, 252)']);

  const openSheet = "modal('PIECES_COLOURS', {}, {bottomModal: true})";
  await publishPage(page, { type: 'Root', body: { type: 'ZButton', text: 'Nuit', click_event: openSheet } });
  await tap(page, 'Nuit');
  await expect.poll(() => look('Naledi Kgosi')).toEqual(['rgb(21, 26, 45)', 'rgb(255, 255, 255)']);
  expect((await look('Nuit'))[1]).toBe('rgb(18, 21, 26)');
});

test('the words of a button can be read on any ground that a page gives it, by day and at night', async () => {
  const grounds = ['#1a237e', '#ffffff', '#ffeb3b', '#00000000', 'theme:surface', 'theme:secondary'];
  const wordsIn = (color: string) => ({ textStyle: { color } });
  const buttons = [
    ...grounds.map((backgroundColor) => ({ text: backgroundColor, backgroundColor })),
    { text: 'Fermé', fill: 'clear', disableIf: 'true', backgroundColor: '#1a237e' },
    { text: 'Sombre', backgroundColor: 'theme:surface', ...wordsIn('#222222') },
    { text: 'Cadre', fill: 'outline', backgroundColor: '#0b6e4f', ...wordsIn('#ffffff') },
    { text: 'Rouge', backgroundColor: '#ffeb3b', ...wordsIn('#b71c1c') },
    { text: 'Orange', backgroundColor: '#1a237e', ...wordsIn('theme:primary') },
  ];
  for (const dark of [false, true]) {
    const { page } = await takePhone({ as: NALEDI, dark });
    await publishPage(page, {
      type: 'Root',
      body: { type: 'Column', children: buttons.map((button) => ({ type: 'ZButton', ...button })) },
    });
    for (const { text } of buttons) {
      const [ink, ground] = await page.getByRole('button', { name: text }).evaluate((button) => {
        const seen = (part: Element): string => {
          const { backgroundColor } = getComputedStyle(part);
          return backgroundColor.startsWith('rgba') && part.parentElement
            ? seen(part.parentElement)
            : backgroundColor;
        };
        const hex = (color: string) =>
          `#${color
            .match(/\d+/g)!
            .map((part) => Number(part).toString(16).padStart(2, '0'))
            .join('')}`;
        return [getComputedStyle(button).color, seen(button)].map(hex);
      });
      expect(contrast(ink!, ground!), `${text} at ${dark ? 'night' : 'day'}`).toBeGreaterThan(3);
      if (text === 'Rouge') expect(ink).toBe('#b71c1c');
    }
  }
});

test('a page that isn’t here yet opens at once, and comes when it can be had', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '' });
  const { faults } = sandbox.world;
  for (const path of ['TOWN_GUIDE/pages', 'services/TOWN_GUIDE_TOWNS'])
    faults.set(`${PLATFORM}/${path}`, 'drop-before');
  await page.goto(GUIDE);
  await tap(page, 'Changer');
  const sheet = page.getByRole('dialog');
  await sheet.getByRole('button', { name: 'Réessayer' }).waitFor();
  faults.clear();
  await sheet.getByText('Maun').tap();
  await sheet.waitFor({ state: 'detached' });
  await sees(page, 'Maun');
});

test('a menu has the services without the platform too, and a closed one says so', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI });
  const { world } = sandbox;
  const seen = () => callsOf(world, 'pages/views').map(({ body }) => JSON.parse(body).pageCode);
  await tap(page, 'Frais scolaires');
  await field(page, 'Quelle école ?').waitFor();
  await expect.poll(seen).toEqual(['SCHOOL_FEES']);

  world.faults.set(`${PLATFORM}/services`, { status: 503 });
  const states = REMOTE_CONFIGURATION.APP_SERVICES_CONFIG_2 as Record<string, unknown>;
  onTestFinished(() => void delete states.TOWN_GUIDE);
  const alert = { fr: 'Le guide revient en mars.', en: 'The guide is back in March.' };
  states.TOWN_GUIDE = { state: 'closed', alert };
  await page.goto('/home');
  await expect.poll(async () => JSON.stringify(await keptOnPhone(page, 'nerio'))).toContain(alert.fr);
  await tap(page, 'Guide des villes');
  await sees(page, alert.fr);
  await page.getByRole('dialog').getByRole('button').tap();
  await tap(page, 'Frais scolaires');
  await field(page, 'Quelle école ?').waitFor();
  await expect.poll(seen).toEqual(['SCHOOL_FEES', 'SCHOOL_FEES']);

  await page.goto(`/mini-services/${PLATFORM_ID}/NOTHING`);
  await sees(page, 'Ce service n’existe plus.');
  await tap(page, 'Retour');
  await sees(page, 'Bonjour Naledi');
});

test('what is published anew reaches a customer who has had the app open all along', async () => {
  const { page } = await takePhone({ as: NALEDI, path: '' });
  await page.clock.install();
  await page.goto('/home/');
  const oldPage = field(page, 'Quelle école ?');
  const newPage = page.getByText('Nouvelle page');
  const opensNewPage = async () => {
    await tap(page, 'Frais scolaires');
    await oldPage.or(newPage).waitFor();
    const isNew = await newPage.isVisible();
    await page.goBack();
    return isNew;
  };
  expect(await opensNewPage()).toBe(false);
  const uiData = JSON.stringify({ type: 'Root', body: { type: 'Text', data: 'Nouvelle page' } });
  await page.route(`**${PLATFORM}/services`, async (route) => {
    const services = await (await route.fetch()).json();
    await route.fulfill({ json: services.map((service: object) => ({ ...service, uiData })) });
  });
  await page.clock.fastForward('01:01');
  await expect.poll(opensNewPage).toBe(true);
});

test('a page learns who the customer is only behind the PIN, and reads a code with the camera', async () => {
  const path = `/mini-services/${PLATFORM_ID}/PIECES_ACTIONS`;
  const { page, sandbox } = await takePhone({ as: NALEDI, path, camera: filmCode('MEET-42') });
  const asked: string[] = [];
  page.on('request', (request) => {
    if (request.url().includes('check-client-infos')) asked.push(request.postData() ?? '');
  });
  await tap(page, 'getClientInfos');
  await page.getByRole('dialog').waitFor();
  await page.goBack();
  await sees(page, 'cancelled');
  expect(asked).toEqual([]);
  await tap(page, 'getClientInfos');
  await typePin(page, DEMO_PIN);
  await sees(page, /^Naledi$/);
  expect(asked).toEqual([expect.stringContaining(NALEDI)]);
  expect(asked[0]).not.toContain(DEMO_PIN);
  expect(sandbox.world.customer(NALEDI).wrongPins).toBe(0);

  await tap(page, 'scanQr');
  await sees(page, 'MEET-42');
});

interface LiveValue {
  path?: string;
  learn(page: Page): Promise<unknown>;
  part?: string;
  value: RegExp;
}

/** What the app learns in a place, and how customers bring it there. */
const LIVE_VALUES: Record<string, LiveValue> = {
  sourceWallet: { learn: (page) => page.getByText('Corvane Money').tap(), value: /^ZMY$/ },
  selectedWallet: { learn: (page) => page.getByLabel('Épargne').tap(), value: /^21$/ },
  qrTimer: {
    path: '/zmy/qrcode-payment/',
    learn: async (page) => {
      const told = page.waitForResponse(/QR_CARD_TIMER/);
      await tap(page, 'Mon code');
      await told;
    },
    value: /^12$/,
  },
  boxMsisdnRegexp: { path: '/telco/', learn: (page) => sees(page, 'Voir tout'), value: /267/ },
  selectedBonusWallet: {
    path: `/telco/buy-voice-data/bonus-transfert?to=${THABO}`,
    learn: async (page) => {
      await tap(page, /^500/);
      await tap(page, 'Envoyer');
      await page.getByRole('dialog').waitFor();
    },
    value: /^197$/,
  },
  p2pRervsalCGU: {
    path: '/zmy/p2p-reversal',
    learn: async (page) => {
      await typePin(page, DEMO_PIN);
      await tap(page, 'Conditions d’annulation');
      await page.getByRole('dialog').locator('p').first().waitFor();
    },
    value: /^<p>/,
  },
  images_ocr: {
    path: '/account/zmy/self?action=identification',
    learn: async (page) => {
      await typePin(page, DEMO_PIN);
      await page.getByLabel('Nationalité').selectOption({ label: 'Botswana' });
      await page.getByLabel('Pièce d’identité').selectOption({ label: 'Omang' });
      await tap(page, 'Scanner ma pièce');
      await sees(page, 'Votre document est lu');
    },
    // The second byte of the first picture, as all JPEGs have it.
    part: '[0][1]',
    value: /^216$/,
  },
};

test('pages read what the app has learnt elsewhere, but not what opens an account', async () => {
  const { page } = await takePhone({ as: NALEDI, camera: 'tests/support/cardAndFace.jpg' });
  const known = (name: string, part = '') => {
    const value = `yondoStore()['tmp']['${name}']`;
    const script = `'${name}: ' + (if (${value} == null) '-' else ${value}${part})`;
    return { type: 'DynamicText', data: `\${${script}}` };
  };
  const values = Object.entries(LIVE_VALUES).map(([name, { part }]) => known(name, part));
  const paths = Object.values(LIVE_VALUES).flatMap(({ path = [] }) => path);
  await publishPage(page, {
    type: 'Root',
    body: {
      type: 'Column',
      children: [
        { type: 'WuruChooseWallet', amount: 5, checkBalance: false, addTelco: true },
        {
          type: 'Interval',
          interval: 100,
          updater: '1',
          child: { type: 'Column', children: [...values, known('pin')] },
        },
        ...paths.map((path) => ({ type: 'ZButton', text: path, click_event: `navigateTo('${path}')` })),
      ],
    },
  });
  for (const name of Object.keys(LIVE_VALUES)) await sees(page, `${name}: -`);
  for (const [name, { path, learn, value }] of Object.entries(LIVE_VALUES)) {
    if (path) await tap(page, path);
    await learn(page);
    const shown = page.getByText(`${name}: `);
    while (!(await shown.isVisible())) await page.goBack();
    await expect.poll(async () => (await shown.innerText()).slice(name.length + 2)).toMatch(value);
  }
  await sees(page, 'pin: -');
});

test('the next customer on the phone is called by their own number, and finds nothing of the last one', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: GUIDE });
  const { world } = sandbox;
  const callers = () => new Set(callsOf(world, 'guide/now').map(({ headers }) => headers.__userid__));
  await tap(page, 'Changer');
  await page.getByText('Maun').tap();
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  await sees(page, 'Maun');
  await page.reload();
  await sees(page, 'Maun');
  expect(callers()).toEqual(new Set([NALEDI]));

  await page.goto('/home');
  await signOut(page);
  world.platformCalls = [];
  await page.goto(GUIDE);
  await sees(page, 'Se connecter');
  await page.goto(world.codes.loginLink(THABO));
  // The link that he came by still counts.
  await sees(page, 'Gaborone');
  expect(callers()).toEqual(new Set([THABO]));
});

async function typePin(page: Page, pin: string): Promise<void> {
  // The page beneath has digits to tap too.
  const pad = page.getByRole('dialog');
  for (const key of [...pin, 'OK']) await pad.getByRole('button', { name: key, exact: true }).tap();
}
