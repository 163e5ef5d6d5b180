import { expect, test } from 'vitest';
import { DEMO_PIN } from '../sandbox/world/customers';
import { AGENTS, qrTextOf, SHOPS } from '../sandbox/world/shops';
import { catchLinks } from './support/catchLinks';
import { filmBars, filmCode } from './support/filmCode';
import { sees, swipeBack, tap, typePin } from './support/fingers';
import { takePhone } from './support/takePhone';

const NALEDI = '71000001';
const [grocery] = SHOPS;
const [, kiosk] = AGENTS;

test('a shop’s code before the camera, an amount and the PIN: the shop has the money', async () => {
  const { page, sandbox } = await takePhone({
    as: NALEDI,
    camera: filmCode(qrTextOf(grocery!, 'MERCHANT')),
  });
  await page.evaluate(rememberCameras);
  await tap(page.getByRole('navigation'), 'Scanner');
  await sees(page, 'Épicerie Moeti');
  await expect.poll(() => page.evaluate('cameras.map(({ readyState }) => readyState)')).toEqual(['ended']);

  await page.getByLabel('Montant').fill('48,75');
  await tap(page, 'Continuer');
  await page.getByRole('dialog').getByRole('button', { name: 'Continuer' }).tap();
  await typePin(page, DEMO_PIN);
  await sees(page, 'Paiement effectué');
  expect(sandbox.world.ledger.history(NALEDI)[0]).toMatchObject({ to: grocery!.purse, amount: 48.75 });
});

test('the camera is off beneath a page that a link opens, and on again afterwards', async () => {
  const { page } = await takePhone({ as: NALEDI, camera: 'tests/support/cardAndFace.jpg', path: '' });
  const followLink = await catchLinks(page);
  await page.addInitScript(rememberCameras);
  await page.goto('/zmy/qrcode-payment/?autoscan=true');
  const states = () => page.evaluate('cameras.map(({ readyState }) => readyState)');
  await expect.poll(states).toEqual(['live']);
  await followLink('/zmy/last-transactions');
  await expect.poll(states).toEqual(['ended']);
  await page.goBack();
  await expect.poll(states).toEqual(['ended', 'live']);
});

test('a payment from a link whose page comes late begins when the customer is back there, and a reload does not begin it again', async () => {
  const { page } = await takePhone({ as: NALEDI, path: '' });
  const followLink = await catchLinks(page);
  let bringCode = () => {};
  const isDue = new Promise<void>((resolve) => {
    bringCode = resolve;
  });
  await page.route('**/assets/QrPaymentPage-*.js', (route) => isDue.then(() => route.continue()));
  await page.goto('/home/');
  await sees(page, 'Bonjour Naledi');
  const asked = page.waitForRequest('**/assets/QrPaymentPage-*.js');
  await followLink('/zmy/qrcode-payment/?to=123456&amount=50');
  await asked;
  await followLink('/settings');
  await sees(page, 'Paramètres');

  bringCode();
  await swipeBack(page);
  await page.getByRole('dialog').getByText('Épicerie Moeti').waitFor();
  await expect.poll(() => new URL(page.url()).search).not.toContain('amount');
});

test('from home to the receipt a kept shop takes five taps, the amount and the PIN', async () => {
  const { page } = await takePhone({ as: NALEDI, camera: 'tests/support/cardAndFace.jpg' });
  await tap(page.getByRole('navigation'), 'Scanner');
  await tap(page, 'Taper le code');
  await tap(page, /^Épicerie Moeti/);
  // The field takes the focus once the shop's name is here.
  await page.locator('input:focus').waitFor();
  await page.keyboard.type('500');
  await tap(page, 'Continuer');
  await page.getByRole('dialog').getByRole('button', { name: 'Continuer' }).tap();
  await typePin(page, DEMO_PIN);
  await sees(page, 'Paiement effectué');
});

test('without a camera the code is typed, and those that are kept are one tap away', async () => {
  const { page } = await takePhone({ as: NALEDI, path: '/zmy/qrcode-payment/?autoscan=true' });
  await sees(page, 'Yondo ne peut pas utiliser l’appareil photo.');
  await page.getByLabel('Code du commerçant').pressSequentially('246810');
  await page.getByLabel('Montant').tap();
  await sees(page, 'Station Riverside');
  await page.getByRole('switch', { name: 'Ajouter aux favoris' }).tap();
  await tap(page, 'Enregistrer');
  await sees(page, 'Ajouté à vos favoris');

  await page.getByLabel('Code du commerçant').fill('');
  await page.getByRole('button', { name: /Station Riverside/ }).tap();
  await expect.poll(() => page.getByLabel('Code du commerçant').inputValue()).toBe('24 68 10');
});

test('somebody’s card leads to what can be done for them, and can be kept', async () => {
  const { page } = await takePhone({
    as: NALEDI,
    path: '/zmy/qrcode-payment/OTHERS',
    camera: filmCode('YW71000002|forged/../card'),
  });
  await tap(page, 'Ajouter un code QR');
  await page.getByLabel('Nom').fill('Thabo');
  await tap(page, 'Enregistrer');
  await page.getByRole('button', { name: /^Thabo/ }).tap();
  await page.getByRole('img', { name: 'Thabo' }).waitFor();

  // It isn't a shop's: whoever tries to pay it as one reads where it belongs.
  await tap(page, 'Payer');
  await tap(page, 'Scanner un code QR');
  await sees(page, 'scannez le sien sous « Mon code »');
  await tap(page, 'Fermer');
  await tap(page, 'Mon code');
  await tap(page, 'Scanner le code de quelqu’un');
  await sees(page, 'Thabo Moeti');
  await tap(page, 'Envoyer de l’argent');
  await page.waitForURL('**/zmy/transfert/from-wallet/**');
  await sees(page, '71 00 00 02');
});

test('a scanner whose code can’t be had doesn’t blame the camera', async () => {
  const camera = filmCode('7');
  const { page } = await takePhone({ as: NALEDI, camera, path: '' });
  await page.route(/\/decode-/, (route) => route.abort());
  await page.goto('/zmy/cashout');
  await tap(page, 'Scanner un code QR');
  await sees(page, 'Yondo doit redémarrer pour continuer.');
  await expect.poll(() => page.getByText('appareil photo').count()).toBe(0);
});

test('an agent’s code before the camera, and a lost connection: the cash is taken out once', async () => {
  const { page, sandbox } = await takePhone({
    as: NALEDI,
    path: '/zmy/cashout',
    camera: filmCode(qrTextOf(kiosk!, 'CASHOUT')),
  });
  const { faults, ledger } = sandbox.world;
  const before = ledger.history(NALEDI).length;
  const withdraw = async () => {
    await tap(page, 'Scanner un code QR');
    await sees(page, 'Kiosque Broadhurst');
    await page.getByLabel('Montant').fill('500');
    await tap(page, 'Continuer');
    await sees(page, '510 P');
    await page.getByRole('dialog').getByRole('button', { name: 'Continuer' }).tap();
    await typePin(page, DEMO_PIN);
  };
  faults.set('/wallet-manager/transaction/zmy/cashout', 'drop-before');
  await withdraw();
  await sees(page, 'nous ne savons pas si l’opération est passée (Retrait de 500 P chez l’agent Kiosque');
  await tap(page, 'Fermer');
  await expect.poll(() => page.getByLabel('Code de l’agent').inputValue()).toBe('');

  faults.clear();
  await withdraw();
  await sees(page, 'Retrait confirmé');
  expect(ledger.history(NALEDI).length - before).toBe(1);
  expect(ledger.history(NALEDI)[0]).toMatchObject({ to: kiosk!.purse, amount: 500, fee: 10 });
  await tap(page, 'Ajouter aux favoris');
  await sees(page, 'Ajouté à vos favoris');
  await page.getByText('Retrait confirmé').waitFor({ state: 'hidden' });
  await page.getByRole('button', { name: /Kiosque Broadhurst/ }).waitFor();
  await page.getByLabel('Code de l’agent').fill('654321');
  await page.getByRole('switch', { name: 'Ajouter aux favoris' }).waitFor();
});

test.each([
  ['the app itself', filmBars('11132111123122222121411113211111123111141312121331123112111'), () => {}],
  ['the browser, where it can do that', 'tests/support/cardAndFace.jpg', readBars],
])('the bars of a loyalty card are read by %s', async (_reader, camera, prepare) => {
  const { page } = await takePhone({ as: NALEDI, path: '/zmy/qrcode-payment/OTHERS', camera });
  await page.evaluate(prepare);
  await tap(page, 'Ajouter un code QR');
  await page.getByLabel('Nom').fill('Épicerie');
  await tap(page, 'Enregistrer');
  await sees(page, '6001234567899');
  await sees(page, /Si la caisse ne le lit pas/);
});

test('an agent scans how much cash comes onto which account', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '/zmy/cashin/' });
  await page.getByRole('button', { name: '500 P', exact: true }).tap();
  sandbox.world.faults.set('/userId/generate-qr', 'drop-before');
  await tap(page, 'Continuer');
  await tap(page, 'Fermer');
  await expect.poll(() => page.getByRole('textbox', { name: 'Montant' }).inputValue()).toBe('500');

  sandbox.world.faults.clear();
  const asked = page.waitForRequest('**/userId/generate-qr');
  await tap(page, 'Continuer');
  expect((await asked).postDataJSON()).toEqual({ msisdn: NALEDI, amount: '500' });
  await page.getByRole('img', { name: 'Code QR du dépôt' }).waitFor();
  await tap(page, 'Fermer');

  const account = page.getByLabel('Sur le compte de');
  // The box at home has no money.
  await expect.poll(() => account.locator('option').count()).toBe(2);
  await account.selectOption('71000004');
  await page.getByRole('button', { name: '500 P', exact: true }).tap();
  await tap(page, 'Continuer');
  await sees(page, 'Ce numéro n’a pas de compte Corvane Money');
});

/** Runs in the browser, which can't read them on this system. */
function readBars(): void {
  class BarcodeDetector {
    static getSupportedFormats = async () => ['qr_code', 'ean_13'];
    detect = async () => [{ rawValue: '6001234567899' }];
  }
  Object.assign(window, { BarcodeDetector });
}

/** Runs in the browser. */
function rememberCameras(): void {
  const cameras: MediaStreamTrack[] = [];
  const open = navigator.mediaDevices.getUserMedia.bind(navigator.mediaDevices);
  navigator.mediaDevices.getUserMedia = async (wish) => {
    const stream = await open(wish);
    cameras.push(...stream.getTracks());
    return stream;
  };
  Object.assign(window, { cameras });
}
