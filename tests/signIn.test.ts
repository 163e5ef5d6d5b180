import type { Page } from 'playwright-core';
import { expect, test, vi } from 'vitest';
import { DEMO_PIN } from '../sandbox/world/customers';
import { sees, tap, turnTo, typePin, typeSentCode } from './support/fingers';
import { holdAnswer } from './support/holdAnswer';
import { keptOnPhone } from './support/phoneMemory';
import { signOut } from './support/signOut';
import { takePhone } from './support/takePhone';

const NALEDI = '71000001';
const THABO = '71000002';

test.each([
  ['keeps the PIN for itself', true],
  ['only says who is there', false],
])(
  'a customer signs in, lets a fingerprint that %s stand in for the PIN, and signs out',
  async (_kind, hasPrf) => {
    const { page, sandbox } = await takePhone();
    await addFingerprintReader(page, { hasPrf });
    await tap(page, 'Se connecter');
    await page.getByLabel('Numéro Corvane').fill(NALEDI);
    await tap(page, 'Se connecter');

    const code = page.getByLabel('Code reçu par SMS');
    await code.fill(otherThan(sandbox.world.codes.of(NALEDI)));
    await tap(page, 'Se connecter');
    await sees(page, 'Ce code est faux ou expiré');
    // As phones do with little memory, while their owner reads the message.
    await page.reload();
    await code.fill(sandbox.world.codes.of(NALEDI));
    await tap(page, 'Se connecter');

    await tap(page, 'Oui');
    await typePin(page, DEMO_PIN);
    await page.waitForURL('**/home/**');
    await sees(page, 'Bonjour Naledi');

    await page.reload();
    await tap(page, 'Afficher le solde : Corvane Money');
    await sees(page, /^2\s217,60\sP$/);
    expect(sandbox.world.customer(NALEDI).wrongPins).toBe(0);

    await signOut(page);
    expect(sandbox.world.sessions.size).toBe(0);
    await page.goto('/home/');
    await page.waitForURL('**/welcome');
  },
);

test('a PIN that the phone gives by itself is sent once, after silence and after a no', async () => {
  const { page, sandbox } = await takePhone();
  const { world } = sandbox;
  await addFingerprintReader(page);
  await page.goto(world.codes.loginLink(NALEDI));
  await tap(page, 'Oui');
  await typePin(page, DEMO_PIN);
  await page.waitForURL('**/home/**');

  const checks: string[] = [];
  page.on('request', (request) => request.url().endsWith('/checkSecret') && checks.push(request.url()));
  world.faults.set('/wallet-manager/checkSecret', { status: 504, message: 'Timeout' });
  await page.goto('/zmy/p2p-reversal');
  await tap(page, 'Fermer');
  await page.waitForURL('**/home/**');
  expect(checks).toHaveLength(1);

  await tap(page, 'Afficher le solde : Corvane Money');
  await sees(page, /^2\s217,60\sP$/);
  await tap(page, 'Masquer le solde : Corvane Money');
  const naledi = world.customer(NALEDI);
  naledi.pin = '9753';
  await tap(page, 'Afficher le solde : Corvane Money');
  await sees(page, 'Votre code secret a changé');
  await page.waitForTimeout(500);
  expect(naledi.wrongPins).toBe(1);
  await typePin(page, naledi.pin);
  await sees(page, /^2\s217,60\sP$/);

  // The fingerprint may stand in for the new one.
  await tap(page, 'Oui');
  await expect.poll(() => keptOnPhone(page, 'nerio')).toMatchObject({ biometryEnabled: true });
  await page.reload();
  await tap(page, 'Afficher le solde : Corvane Money');
  await sees(page, /^2\s217,60\sP$/);
});

test.each([
  ['with its connection', 'drop-after'],
  ['for ever, and nobody waits for a minute', 'stall-after'],
] as const)(
  'a code is good once, but its answer may be lost %s: the next try still gets it',
  async (_how, fault) => {
    const { page, sandbox } = await takePhone({ path: '/login' });
    const { world } = sandbox;
    await page.clock.install();
    const loseAnswerTo = async (path: string, act: () => Promise<unknown>) => {
      // Not only once: browsers may repeat a call whose connection breaks.
      const faults = Array(9).fill(fault);
      world.faults.set(path, faults);
      const isLost = page.waitForEvent('requestfailed', (call) =>
        new URL(call.url()).pathname.endsWith(path),
      );
      await act();
      // Given up before it has arrived, it would ask for nothing.
      await vi.waitUntil(() => faults.length < 9, { timeout: 40_000 });
      await page.clock.fastForward(15_000);
      await isLost;
      world.faults.clear();
    };
    const submit = async () => {
      await page.locator('button[aria-busy=false]', { hasText: 'Se connecter' }).waitFor();
      await tap(page, 'Se connecter');
    };
    await page.getByLabel('Numéro Corvane').fill(NALEDI);
    await loseAnswerTo('/common/otp/generate', submit);
    // The message comes all the same, perhaps later than the app waits.
    const code = await vi.waitUntil(() => world.codes.of(NALEDI), { timeout: 40_000 });
    await submit();
    await page.getByLabel('Code reçu par SMS').fill(code);
    await loseAnswerTo('/common/otp/validate', submit);
    await submit();
    await page.waitForURL('**/home/**');

    await signOut(page);
    await loseAnswerTo('/common/otp/resolve', () => page.goto(world.codes.loginLink(NALEDI)));
    await tap(page, 'Réessayer');
    await page.waitForURL('**/home/**');

    // Most people tap the link in the message again.
    await signOut(page);
    const link = world.codes.loginLink(NALEDI);
    await loseAnswerTo('/common/otp/resolve', () => page.goto(link));
    await loseAnswerTo('/common/otp/validate', () => page.goto(link));
    await page.goto(link);
    await page.waitForURL('**/home/**');
    await signOut(page);
    await page.goto(link);
    await sees(page, 'Ce lien n’est plus valable');

    // Whoever signs in by a code instead leaves nothing that the next customer could sign in with.
    const leftLink = world.codes.loginLink(NALEDI);
    await loseAnswerTo('/common/otp/validate', () => page.goto(leftLink));
    await page.goto('/login');
    await page.getByLabel('Numéro Corvane').fill(NALEDI);
    await submit();
    await typeSentCode(page, world, NALEDI);
    await submit();
    await page.waitForURL('**/home/**');
    await signOut(page);
    await page.goto(leftLink);
    await sees(page, 'Ce lien n’est plus valable');

    // Nor does whoever has given up.
    const lostLink = world.codes.loginLink(NALEDI);
    await loseAnswerTo('/common/otp/resolve', () => page.goto(lostLink));
    await page.clock.fastForward('10:00');
    await page.goto(lostLink);
    await sees(page, 'Ce lien n’est plus valable');
  },
);

test('each state of the money account is told at sign-in', async () => {
  const { page, sandbox } = await takePhone();
  const open = (msisdn: string) => page.goto(sandbox.world.codes.loginLink(msisdn));

  await open('71000006');
  await sees(page, 'Votre compte Corvane Money est fermé');
  await tap(page, 'Fermer');
  await page.waitForURL('**/welcome');

  await open('71000004');
  await tap(page, 'Non');
  await page.waitForURL('**/home/**');
  // An agent opens one.
  sandbox.world.customer('71000004').wallets = sandbox.world.customer(NALEDI).wallets;
  await page.reload();
  await sees(page, 'Corvane Money');
  await signOut(page);

  await addFingerprintReader(page);
  await open('71000003');
  await tap(page, 'Oui');
  await typePin(page, DEMO_PIN);
  await sees(page, 'bloqué');
});

test('a closed money account ends the session, also when only the next start learns of it', async () => {
  const { page, sandbox } = await takePhone();
  sandbox.world.faults.set('/wallet-manager/zmy/is-client', ['stall']);
  await page.goto(sandbox.world.codes.loginLink('71000006'));
  await page.waitForURL('**/home/**');
  await page.reload();
  await sees(page, 'Votre compte Corvane Money est fermé');
  await tap(page, 'Fermer');
  await page.waitForURL('**/welcome');
});

test('a session that the back end has ended leads to the welcome page, which says why', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI });
  sandbox.world.endSessions();
  await turnTo(page, 'visible');
  // It goes away by itself.
  await sees(page, 'connectez-vous à nouveau');
  await page.waitForURL('**/welcome');
});

test('a link that a good session had no use for leads nobody into another account later', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '' });
  const { world } = sandbox;
  let answers = 0;
  page.on('response', (response) => {
    if (response.url().endsWith('/ping')) answers++;
  });
  const tapLinkOf = (msisdn: string) =>
    page.goto(world.codes.loginLink(msisdn), { waitUntil: 'networkidle' });
  const endSession = async () => {
    world.endSessions();
    await turnTo(page, 'visible');
    await sees(page, 'connectez-vous à nouveau');
    await page.waitForURL('**/welcome');
  };
  await tapLinkOf(THABO);
  // The start asks whether the session is good, and so does the link: on a busy machine after a while.
  await expect.poll(() => answers).toBeGreaterThan(1);
  await endSession();

  await tapLinkOf(NALEDI);
  await sees(page, 'Bonjour Naledi');
  // Nor where nobody has said that the session is good before its customer leaves.
  world.faults.set('/ping', 'drop-before');
  await tapLinkOf(NALEDI);
  await signOut(page);
  world.faults.clear();
  await tap(page, 'Se connecter');
  await page.getByLabel('Numéro Corvane').fill(THABO);
  await tap(page, 'Se connecter');
  await typeSentCode(page, world, THABO);
  await tap(page, 'Se connecter');
  await sees(page, 'Bonjour Thabo');
  await endSession();
});

test('a link signs in where the phone still holds a session that the back end has ended, but nobody out of theirs', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI });
  const { world } = sandbox;
  await page.goto(world.codes.loginLink(THABO), { waitUntil: 'networkidle' });
  await sees(page, 'Bonjour Naledi');
  world.endSessions();
  await page.goto(world.codes.loginLink(NALEDI));
  await expect.poll(() => world.sessions.size).toBe(1);
  await sees(page, 'Bonjour Naledi');
  expect(await page.getByText('connectez-vous à nouveau').count()).toBe(0);
});

test.each([
  ['a wrong PIN', '1111', 'comes', 'Code secret incorrect', 'Fermer', '**/home/**'],
  ['no answer', DEMO_PIN, 'is lost', 'nous ne savons pas', 'Voir mes opérations', '**/zmy/last-transactions'],
] as const)(
  'a session that ends while money is on its way waits for the word about it: %s',
  async (_case, pin, end, words, button, next) => {
    const { page, sandbox } = await takePhone({
      as: NALEDI,
      path: '/zmy/transfert/from-wallet/?to=%2B26771000002&amount=100',
    });
    const { world } = sandbox;
    await sees(page, 'Thabo Moeti');
    await tap(page, 'Continuer');
    await page.getByRole('dialog').getByRole('button', { name: 'Continuer' }).tap();
    const answer = await holdAnswer(page, '**/transaction/zmy/p2p');
    await typePin(page, pin);
    await sees(page, 'Opération en cours…');

    world.faults.set('/ping', { status: 200, body: { status: '201' } });
    const ping = page.waitForResponse('**/ping');
    await turnTo(page, 'visible');
    await ping;
    await page.waitForTimeout(300);
    await sees(page, 'Opération en cours…');
    answer(end);
    await sees(page, words);
    await tap(page, button);
    await page.waitForURL('**/welcome');
    await page.waitForTimeout(300);
    await expect.poll(() => page.getByRole('dialog').count()).toBe(0);

    world.faults.clear();
    await page.goto(world.codes.loginLink(NALEDI));
    await page.waitForURL(next);
  },
);

test('a sign-out in one tab leaves no other tab signed in, nor its page to whoever comes next', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI });
  const other = await page.context().newPage();
  await other.goto('/account/');
  await sees(other, 'Naledi Kgosi');
  await signOut(page);
  await other.waitForURL('**/welcome');
  await other.goto(sandbox.world.codes.loginLink(THABO));
  await sees(other, 'Bonjour Thabo');
  await other.waitForTimeout(300);
  expect(new URL(other.url()).pathname).toBe('/home/');
});

test.each([
  ['/handle/transfert?amount=500', '**/zmy/transfert/from-wallet/?amount=500&**'],
  ['/handle/suivi-conso', '**/telco/suivi-conso/?**'],
])('whoever has to sign in first sees what %s means afterwards', async (link, wanted) => {
  const { page, sandbox } = await takePhone({ path: link });
  await page.waitForFunction(() => sessionStorage.getItem('wantedPage'));
  await page.goto(sandbox.world.codes.loginLink(NALEDI));
  await page.waitForURL(wanted);
});

test('whoever signs in for a page that isn’t for them is told so', async () => {
  const { page, sandbox } = await takePhone({ path: '/telco/buy-voice-data/p2p-transfert' });
  await page.waitForURL('**/welcome');
  sandbox.world.customer(NALEDI).customerClass = 'OTT';
  await page.goto(sandbox.world.codes.loginLink(NALEDI));
  await sees(page, 'Ce service n’est pas proposé avec votre ligne');
});

test('the tab in which a sign-in was begun goes on with it, and keeps nothing of it for the next customer', async () => {
  const { page, sandbox } = await takePhone({ path: '/handle/transfert?amount=500' });
  await tap(page, 'Se connecter');
  await page.getByLabel('Numéro Corvane').fill(NALEDI);
  await tap(page, 'Se connecter');
  await page.getByLabel('Code reçu par SMS').waitFor();

  const other = await page.context().newPage();
  await other.goto(sandbox.world.codes.loginLink(NALEDI));
  await page.waitForURL('**/zmy/transfert/from-wallet/?amount=500&**');
  await other.waitForURL('**/home/**');
  await signOut(other);
  await page.waitForURL('**/welcome');
  await tap(page, 'Se connecter');
  await expect.poll(() => page.getByLabel('Numéro Corvane').inputValue()).toBe('');
});

test('without a network the customer is told, and can try again', async () => {
  const { page, sandbox } = await takePhone({ path: '/login' });
  await page.getByLabel('Numéro Corvane').fill(NALEDI);
  sandbox.world.faults.set('*', 'drop-before');
  await tap(page, 'Se connecter');
  await sees(page, 'Vérifiez votre connexion');
  sandbox.world.faults.clear();
  await tap(page, 'Se connecter');
  await page.getByLabel('Code reçu par SMS').waitFor();
});

function otherThan(code: string): string {
  return code === '1111' ? '2222' : '1111';
}

async function addFingerprintReader(page: Page, { hasPrf = false } = {}): Promise<void> {
  const phone = await page.context().newCDPSession(page);
  await phone.send('WebAuthn.enable');
  await phone.send('WebAuthn.addVirtualAuthenticator', {
    options: {
      protocol: 'ctap2',
      transport: 'internal',
      hasUserVerification: true,
      isUserVerified: true,
      hasResidentKey: true,
      hasPrf,
      automaticPresenceSimulation: true,
    },
  });
}
