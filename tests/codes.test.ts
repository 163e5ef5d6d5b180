import { expect, test } from 'vitest';
import { DEMO_PIN } from '../sandbox/customers';
import { qrTextOf, SHOPS } from '../sandbox/shops';
import { filmCode } from './support/filmCode';
import { sees, tap, typePin } from './support/fingers';
import { takePhone } from './support/takePhone';

const NALEDI = '71000001';
const [grocery] = SHOPS;

test('a shop’s code before the camera, an amount and the PIN: the shop has the money', async () => {
  const { page, sandbox } = await takePhone({
    as: NALEDI,
    camera: filmCode(qrTextOf(grocery!, 'MERCHANT')),
  });
  await page.evaluate(rememberCameras);
  await tap(page, 'Scanner');
  await sees(page, 'Épicerie Moeti');
  expect(await page.evaluate('cameras.map(({ readyState }) => readyState)')).toEqual(['ended']);

  await page.getByLabel('Montant').fill('48,75');
  await tap(page, 'Continuer');
  await page.getByRole('dialog').getByRole('button', { name: 'Continuer' }).tap();
  await typePin(page, DEMO_PIN);
  await sees(page, 'Paiement effectué');
  expect(sandbox.world.ledger.history(NALEDI)[0]).toMatchObject({ to: grocery!.purse, amount: 48.75 });
});

test('without a camera the code is typed, and those that are kept are one tap away', async () => {
  const { page } = await takePhone({ as: NALEDI, path: '/zmy/qrcode-payment/?autoscan=true' });
  await sees(page, 'Yondo ne peut pas utiliser l’appareil photo.');
  await page.getByLabel('Code marchand').pressSequentially('246810');
  await page.getByLabel('Montant').tap();
  await sees(page, 'Station Riverside');
  await page.getByRole('switch', { name: 'Ajouter aux favoris' }).tap();
  await tap(page, 'Enregistrer');
  await sees(page, 'Ajouté à vos favoris');

  await page.getByLabel('Code marchand').fill('');
  await page.getByRole('button', { name: /Station Riverside/ }).tap();
  expect(await page.getByLabel('Code marchand').inputValue()).toBe('24-68-10');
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

  await tap(page, 'Mon code');
  await tap(page, 'Scanner le code de quelqu’un');
  await sees(page, 'Thabo Moeti');
  await tap(page, 'Envoyer de l’argent');
  await page.waitForURL('**/zmy/transfert/from-wallet/?to=71000002');
  await sees(page, '71 00 00 02');
});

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
