import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { DEMO_PIN } from '../sandbox/world/customers';
import { isInSight, sees, swipeBack, tap, typePin, typeSentCode } from './support/fingers';
import { keptOnPhone } from './support/phoneMemory';
import { takePhone } from './support/takePhone';

const KABO = '71000004';
const NALEDI = '71000001';
/** Made up, both of them: the card of a man who doesn't exist, and somebody's drawn face above it. */
const CAMERA = 'tests/support/cardAndFace.jpg';
const MEERKAT = 'tests/support/meerkat.jpg';

const choose = (page: Page, question: string, answer: string) =>
  page.getByLabel(question).selectOption({ label: answer });

/** The sheets beneath have the same buttons. */
const tapOnTop = (page: Page, name: string) =>
  page.getByRole('dialog').last().getByRole('button', { name, exact: true }).tap();

async function photograph(page: Page, what: string): Promise<void> {
  const photos = page.getByRole('button', { name: /^Retirer / });
  const before = await photos.count();
  await tap(page, what);
  await takePhoto(page);
  // It is made smaller first.
  await expect.poll(() => photos.count()).toBe(before + 1);
}

async function takePhoto(page: Page): Promise<void> {
  await tap(page, 'Prendre une photo');
  await tap(page, 'Prendre la photo');
  await tap(page, 'Utiliser');
}

/** It counts once it has been made smaller and looked at. */
async function takeSelfie(page: Page): Promise<void> {
  await takePhoto(page);
  await page
    .getByRole('dialog')
    .last()
    .getByRole('button', { name: /^Retirer / })
    .waitFor();
}

const signaturePad = (page: Page) => page.getByRole('img', { name: 'Signez' });

/** Draws a line down to the right, from this far within the pad. */
async function sign(page: Page, from = 40): Promise<void> {
  const pad = signaturePad(page);
  await pad.click({ trial: true });
  const { x, y } = (await pad.boundingBox()) ?? { x: 0, y: 0 };
  await page.mouse.move(x + from, y + 40);
  await page.mouse.down();
  await page.mouse.move(x + from + 120, y + 80, { steps: 5 });
  await page.mouse.up();
}

/** Where the ink begins and ends, from the pad's left edge. */
function inkOn(page: Page): Promise<number[]> {
  return signaturePad(page).evaluate((pad: HTMLCanvasElement) => {
    const { data } = pad.getContext('2d')!.getImageData(0, 0, pad.width, pad.height);
    const inked = Array.from({ length: pad.width }, (_, x) => x).filter((x) =>
      Array.from({ length: pad.height }, (_, y) => data[4 * (y * pad.width + x)]!).some((red) => red < 100),
    );
    return [inked[0]!, inked.at(-1)!].map((x) => Math.round(((x / pad.width) * pad.clientWidth) / 10) * 10);
  });
}

test('a newcomer opens an account with a card and a face, and sends money from it', async () => {
  const { page, sandbox, pointCameraAt } = await takePhone({ camera: CAMERA });
  const { world } = sandbox;
  await tap(page, 'Se connecter');
  await page.getByLabel('Numéro Corvane').fill(KABO);
  await tap(page, 'Se connecter');
  await typeSentCode(page, world, KABO);
  await tap(page, 'Se connecter');
  await tap(page, 'Continuer');

  await tap(page, 'Suivant');
  await sees(page, 'À remplir');
  await choose(page, 'Nationalité', 'Botswana');
  await expect
    .poll(() => page.getByLabel('Pièce d’identité').locator('option').allTextContents())
    .toEqual(['Choisissez', 'Omang']);
  await choose(page, 'Pièce d’identité', 'Omang');
  await tap(page, 'Scanner ma pièce');
  await sees(page, 'Votre document est lu');
  await choose(page, 'Civilité', 'Monsieur');
  await page.getByLabel('Lieu de naissance').fill('Maun');
  await choose(page, 'Situation de famille', 'Célibataire');
  await tap(page, 'Suivant');

  await choose(page, 'Ville ou région', 'Maun');
  await page.getByLabel('Rue ou quartier').fill('Plot 12');
  await choose(page, 'Justificatif de domicile', 'Contrat de location');
  await tap(page, 'Suivant');
  await sees(page, 'Ajoutez une photo de votre justificatif');
  await photograph(page, 'Photographier le justificatif');
  await tap(page, 'Suivant');

  await photograph(page, 'Photographier la pièce d’identité');
  await tap(page, 'Suivant');
  await sees(page, 'Il manque une photo');
  await photograph(page, 'Photographier la pièce d’identité');
  // Back to an earlier step, and nothing is lost.
  await page.goBack();
  await sees(page, 'Votre adresse');
  await tap(page, 'Suivant');
  await tap(page, 'Suivant');

  await choose(page, 'Profession', 'Étudiant(e)');
  await choose(page, 'Source de revenus', 'Famille');
  await choose(page, 'Revenu par an', 'Moins de 12 000 P');
  await tap(page, 'Suivant');
  await tap(page, 'Confirmer');
  await sees(page, 'Acceptez les conditions');
  await page.getByLabel('J’ai lu').check();
  await tap(page, 'Confirmer');

  await sign(page);
  await tap(page, 'Effacer');
  await tapOnTop(page, 'Confirmer');
  await sees(page, 'Signez d’abord');
  await sign(page);
  // On a turned phone the signature is still there, and the line keeps to the finger.
  await page.setViewportSize({ width: 844, height: 390 });
  await sign(page, 240);
  expect(await inkOn(page)).toEqual([40, 360]);
  await page.setViewportSize({ width: 330, height: 844 });
  await expect.poll(() => inkOn(page)).toEqual([30, 290]);
  await page.setViewportSize({ width: 390, height: 844 });
  await tapOnTop(page, 'Confirmer');
  await sees(page, 'Votre selfie');
  await tapOnTop(page, 'Confirmer');
  await sees(page, 'Prenez d’abord un selfie');
  pointCameraAt(MEERKAT);
  await takeSelfie(page);
  await tapOnTop(page, 'Confirmer');
  await sees(page, 'Nous ne voyons pas votre visage');
  expect(world.registrations.size).toBe(0);

  const keys = new Set<string | undefined>();
  page.on('request', (request) => {
    if (request.url().endsWith('/cbw/self/subscribe')) keys.add(request.headers()['idempotency-key']);
  });
  world.faults.set('/cbw/self/subscribe', 'drop-after');
  pointCameraAt(CAMERA);
  const isSent = page.getByText('Vérifiez votre connexion');
  // A camera that has only just been closed may show its former picture once more.
  const isFaceless = page.getByText('Nous ne voyons pas votre visage');
  while (!(await isSent.isVisible())) {
    await tapOnTop(page, 'Confirmer');
    await takeSelfie(page);
    await isFaceless.waitFor({ state: 'hidden' });
    await tapOnTop(page, 'Confirmer');
    await isSent.or(isFaceless).first().waitFor();
  }
  world.faults.clear();
  await tapOnTop(page, 'Fermer');
  await tapOnTop(page, 'Confirmer');
  await sees(page, 'reçu votre demande de compte Corvane Money');
  // However often it is sent, it is one registration.
  expect([keys.size, keys.has(undefined)]).toEqual([1, false]);
  const picture = expect.stringMatching(/^data:image\/jpeg;base64,.{1000}/);
  expect(world.registrations.get(KABO)).toMatchObject({
    type_operation: 'SOM',
    type_identif: 'ZMY',
    lastName: 'OUEDRAOGO',
    firstName: 'ONTHATILE',
    gender: '1',
    dateOfbirth: '11/02/2000',
    nationality: 'Botswana/BW',
    idnumber: 'VZ7972748',
    piece: { type: 'Omang', pieces: [picture, picture] },
    signature: { pieces: [expect.stringMatching(/^data:image\/png;base64,.{1000}/)] },
    othersPieces: [
      { type: 'Selfie', pieces: [picture] },
      { type: 'address_proof', pieces: [picture] },
    ],
  });

  // The phone ends the app before it could lead home.
  await page.reload();
  await sees(page, 'Votre compte Corvane Money est déjà ouvert');
  await tapOnTop(page, 'Fermer');
  await page.waitForURL('**/home/**');
  await page.goto('/zmy/transfert/from-wallet/?to=%2B26771000001&amount=10');
  await sees(page, 'Naledi Kgosi');
  await tap(page, 'Continuer');
  await sees(page, '11 P');
  await tapOnTop(page, 'Continuer');
  await typePin(page, DEMO_PIN);
  await sees(page, 'Argent envoyé');
  expect(world.ledger.balance({ msisdn: KABO, wallet: '12' })).toBe(39);
});

test('the identification shows what is known to whoever gives the PIN; a customer without an account finds home again', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI });
  await tap(page, 'Recherche');
  await page.getByPlaceholder('Chercher un service').fill('identité');
  // Until the others have gone, the list may still move beneath the finger.
  await page.getByRole('button', { name: 'Envoyer de l’argent' }).waitFor({ state: 'hidden' });
  await tap(page, 'Vérifier mon identité');
  await typePin(page, '1111');
  await sees(page, 'Code secret incorrect');
  const lastName = page.getByLabel('Nom de famille');
  expect(await lastName.inputValue()).toBe('');
  await typePin(page, DEMO_PIN);
  await expect.poll(() => lastName.inputValue()).toBe('Kgosi');
  await expect.poll(() => page.getByLabel('Pièce d’identité').inputValue()).toBe('1');
  await expect.poll(() => page.getByLabel('Date de naissance').inputValue()).toBe('17-05-1994');

  // What has been typed outlives an app that the phone has ended, but not the form.
  await choose(page, 'Civilité', 'Madame');
  await choose(page, 'Sexe', 'Femme');
  await choose(page, 'Situation de famille', 'Célibataire');
  await tap(page, 'Suivant');
  const street = page.getByLabel('Rue ou quartier');
  await street.fill('Notwane');
  const own = { civilite: 'MRS', rue: 'Notwane' };
  await expect.poll(() => keptOnPhone(page, 'nerio')).toMatchObject({ registrationDraft: { answers: own } });
  expect(await keptOnPhone(page, 'nerio')).not.toMatchObject({
    registrationDraft: { answers: { placeOfBirth: expect.stringMatching(/./) } },
  });
  await page.reload();
  await typePin(page, DEMO_PIN);
  await expect.poll(() => street.inputValue()).toBe('Notwane');
  await swipeBack(page);
  await expect.poll(() => page.getByLabel('Civilité').inputValue()).toBe('MRS');

  // Who only holds the phone may type it all, and reads nothing.
  sandbox.world.faults.set('/cbw/self/client-info', { status: 200, body: {} });
  await page.reload();
  await tap(page.getByRole('dialog'), 'Retour');
  await choose(page, 'Civilité', 'Monsieur');
  const fields = await page.getByRole('textbox').all();
  expect(await Promise.all(fields.map((field) => field.inputValue()))).toEqual(fields.map(() => ''));
  // Nor does that cost its owner what has been typed before.
  await page.goto('/home/');
  await page.goto('/account/zmy/self?action=identification');
  await typePin(page, DEMO_PIN);
  await expect.poll(() => street.inputValue()).toBe('Notwane');

  // The owner who has left the pad finds it again, and keeps what was typed meanwhile.
  sandbox.world.faults.clear();
  await page.reload();
  await tap(page.getByRole('dialog'), 'Retour');
  await page.getByLabel('Deuxième prénom').fill('Lesedi');
  await tap(page, 'Entrer mon code secret');
  await typePin(page, DEMO_PIN);
  await expect.poll(() => lastName.inputValue()).toBe('Kgosi');
  expect(await page.getByLabel('Deuxième prénom').inputValue()).toBe('Lesedi');

  const other = await takePhone();
  await other.page.goto(other.sandbox.world.codes.loginLink(KABO));
  await tap(other.page, 'Non');
  await other.page.waitForURL('**/home/**');
  await other.page.goto('/account/zmy/self?action=identification');
  await sees(other.page, 'Nous ne pouvons pas vérifier votre identité ici');
  await tap(other.page, 'Fermer');
  await other.page.waitForURL('**/home/**');
  await sees(other.page, 'Bonjour Kabo');
  expect(other.sandbox.world.registrations.size).toBe(0);
});

test('the older form asks for the PIN, fills itself, and keeps everything when it is refused', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, camera: CAMERA, path: '' });
  const { world } = sandbox;
  const terms = /\/configs\?key=[^&]*SELF_CGU/;
  await page.route(terms, (route) => route.abort());
  await page.goto('/self-som?action=identif');
  await typePin(page, '1111');
  await sees(page, 'Code secret incorrect');
  await expect.poll(() => page.getByLabel('Nom de famille').inputValue()).toBe('');
  await typePin(page, DEMO_PIN);
  await expect.poll(() => page.getByLabel('Date de naissance').inputValue()).toBe('17-05-1994');
  await expect.poll(() => page.getByLabel('Adresse').inputValue()).toBe('Plot 1204, Gaborone');

  await tap(page, 'Étape 3 sur 3');
  const consent = page.getByLabel('J’ai lu');
  await expect.poll(() => consent.isDisabled()).toBe(true);
  await page.unroute(terms);
  await expect.poll(() => consent.isDisabled()).toBe(false);
  await page.setViewportSize({ width: 320, height: 420 });
  await tap(page, 'Confirmer');
  await expect.poll(() => isInSight(page.getByText('J’ai lu'))).toBe(true);
  await consent.check();
  await tap(page, 'Confirmer');
  await sees(page, 'À remplir');
  await choose(page, 'Pièce d’identité', 'Carte NINA');
  await page.getByLabel('Numéro de la pièce').fill('12345678901234K');
  await page.getByLabel('Date de délivrance').tap();
  await page.getByRole('dialog').getByLabel('Date de délivrance').fill('01032020');
  await tapOnTop(page, 'Confirmer');
  await takePhoto(page);
  await page.getByRole('button', { name: /^Retirer / }).waitFor();
  await tap(page, 'Étape 3 sur 3');
  world.faults.set('/self-som/identification', { status: 400, message: 'Votre dossier est déjà à l’étude.' });
  await tap(page, 'Confirmer');
  await sees(page, 'Votre dossier est déjà à l’étude.');
  world.faults.clear();
  await tapOnTop(page, 'Fermer');
  await tap(page, 'Confirmer');
  await sees(page, 'vos informations sont bien arrivées');
  expect(world.registrations.get(NALEDI)).toMatchObject({
    data: {
      nom: 'Kgosi',
      dateNaissance: '1994-05-17',
      dateDelivrance: '2020-03-01',
      typePiece: 'NINA',
      nina: '12345678901234K',
    },
    files: [expect.stringMatching(/^data:image\/jpeg/)],
  });
});

test('whoever came for the form only is asked before it is lost, whichever way back is taken', async () => {
  const { page, sandbox } = await takePhone();
  await page.goto(sandbox.world.codes.loginLink('71000007'));
  await tap(page, 'Ouvrir un compte');
  // The login page has such an arrow, too.
  await page.waitForURL('**/self-som?**');
  await tap(page, 'Retour');
  await sees(page, 'Ce que vous avez entré sera perdu');
  await tap(page, 'Non');
  await swipeBack(page);
  await sees(page, 'Ce que vous avez entré sera perdu');
});
