import type { Locator, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import type { Fault } from '../sandbox/server/faults';
import { DEMO_PIN } from '../sandbox/world/customers';
import type { World } from '../sandbox/world/World';
import { doubleTap, hasFocus, sees, takeNote, tap, typePin } from './support/fingers';
import { type OpenedApp, openApp } from './support/openApp';
import { takePhone } from './support/takePhone';

const NALEDI = '71000001';
const MAIN = { msisdn: NALEDI, wallet: '12' };
const SEND = '/wallet-manager/transaction/zmy/p2p';
const TRANSFER = '/zmy/transfert/from-wallet/';
const TO_THABO = `${TRANSFER}?to=%2B26771000002&amount=100`;

const SENT = 'Argent envoyé';
const UNKNOWN = 'nous ne savons pas si l’opération est passée (100 P › Thabo Moeti, 71 00 00 02)';

let app: OpenedApp;
let page: Page;
let world: World;

beforeAll(async () => {
  app = await openApp({ as: NALEDI });
  page = app.page;
  world = app.sandbox.world;
  await page.clock.install();
}, 60_000);
afterAll(() => app.close());

interface Scene {
  fault?: Fault;
  pin?: string;
  before?: () => void;
}

test.each<[string, Scene, string, number]>([
  ['with an answer that comes too late', { fault: 'stall-after' }, UNKNOWN, 1],
  ['with an answer that is no JSON', { fault: 'rubbish' }, UNKNOWN, 0],
  ['with a wrong PIN', { pin: '1111' }, 'Code secret incorrect.', 0],
  ['with a blocked account', { before: () => block(true) }, 'est bloqué', 0],
  ['with too little money', { before: spendAll }, 'Votre solde ne suffit pas.', 0],
])('a transfer %s: the screen says what the ledger holds', async (_case, scene, words, count) => {
  startAnew();
  await page.goto(TO_THABO);
  await sees(page, 'Thabo Moeti');
  scene.before?.();
  const sent = countTransfers();

  await doubleTap(page, 'Continuer');
  await sees(page, '101 P');
  await doubleTap(page, 'Continuer');
  if (scene.fault) world.faults.set(SEND, scene.fault);
  await typePin(page, scene.pin ?? DEMO_PIN);
  if (scene.fault === 'stall-after') {
    await sees(page, 'Opération en cours…');
    // Time must not run out before the call is out.
    await vi.waitFor(() => expect(sent()).toBe(count), 15_000);
    await page.clock.fastForward('01:01');
  }
  await sees(page, words);
  expect(sent()).toBe(count);
  // Until the customer has taken note, each start tells it again.
  if (words === UNKNOWN) await takeNote(page);
});

test('"back" at each step sends nothing and keeps what was entered', async () => {
  startAnew();
  await page.goto(TO_THABO);
  await sees(page, 'Thabo Moeti');
  const sent = countTransfers();
  const confirmed = async () => {
    await tap(page, 'Continuer');
    await sees(page, '101 P');
  };

  await confirmed();
  await page.goBack();
  await confirmed();
  await tap(page, 'Continuer');
  await page.getByRole('dialog', { name: 'Entrez votre code secret' }).waitFor();
  await page.goBack();
  await expect.poll(() => page.getByRole('textbox', { name: 'Montant' }).inputValue()).toBe('100');
  const next = page.getByRole('button', { name: 'Continuer' });
  await expect.poll(() => hasFocus(next)).toBe(true);

  world.faults.set(SEND, 'stall');
  await confirmed();
  await tap(page, 'Continuer');
  await typePin(page, DEMO_PIN);
  await sees(page, 'Opération en cours…');
  await page.goBack();
  await expect.poll(() => page.getByText('Opération en cours…').isVisible()).toBe(true);
  expect(sent()).toBe(0);

  // The app is closed over it: the next start says that nobody knows the end.
  await page.goto('/home/');
  await sees(page, UNKNOWN);
  await takeNote(page);
  await page.goto('/home/');
  await sees(page, 'Bonjour Naledi');
  await expect.poll(() => page.getByText(UNKNOWN).count()).toBe(0);
});

test('the second half of a double tap neither agrees to what has only just appeared nor closes it', async () => {
  startAnew();
  await page.goto(TO_THABO);
  await sees(page, 'Thabo Moeti');
  const devTools = await page.context().newCDPSession(page);
  const tapTwice = async (opened: Locator) => {
    const button = page.getByRole('button', { name: 'Continuer' }).last();
    // It has appeared a moment ago itself, and that moment must not become a long one.
    await button.tap({ trial: true });
    const { x, y } = (await button.boundingBox())!;
    await devTools.send('Animation.setPlaybackRate', { playbackRate: 0.05 });
    await page.touchscreen.tap(x + 40, y + 20);
    await opened.waitFor();
    // However slow this machine is, the second tap comes half a second later.
    await moveMotions(500);
    await page.touchscreen.tap(x + 40, y + 20);
    await page.waitForTimeout(300);
    await devTools.send('Animation.setPlaybackRate', { playbackRate: 100 });
    await moveMotions(1000);
  };
  const pinPad = page.getByRole('dialog', { name: 'Entrez votre code secret' });
  await tapTwice(page.getByRole('dialog').getByText('101 P'));
  await expect.poll(() => pinPad.count()).toBe(0);
  await tapTwice(pinPad);
  await expect.poll(() => pinPad.count()).toBe(1);
});

test('the same transfer goes twice only when the customer says so', async () => {
  startAnew();
  const sent = countTransfers();
  for (const answer of [undefined, 'Non', 'Oui, encore une fois']) {
    await page.goto(TO_THABO);
    await sees(page, 'Thabo Moeti');
    await tap(page, 'Continuer');
    await sees(page, '101 P');
    await tap(page, 'Continuer');
    await typePin(page, DEMO_PIN);
    if (answer) await tap(page, answer);
    if (answer !== 'Non') await sees(page, SENT);
  }
  expect(sent()).toBe(2);
});

test('money goes abroad at the quoted price, and a discarded form leaves no button behind', async () => {
  startAnew();
  await page.goto(TRANSFER);
  await page.getByText('Ama Mensah').tap();
  await tap(page, '100 P');
  await page.getByLabel('Motif').selectOption({ index: 1 });
  await tap(page, 'Continuer');
  await sees(page, '113 P');
  await sees(page, '82 GHS');
  await tap(page, 'Continuer');
  await typePin(page, DEMO_PIN);
  await sees(page, 'Votre transfert est parti à l’étranger');
  expect(world.ledger.history(NALEDI)[0]).toMatchObject({
    amount: 100,
    fee: 13,
    to: { msisdn: '+233201234567' },
  });

  await page.goto(TO_THABO);
  await sees(page, 'Thabo Moeti');
  await tap(page, 'À quelqu’un');
  await page.getByRole('button', { name: 'Continuer', disabled: false }).waitFor();
  await tap(page, 'Mes comptes');
  await page.getByRole('button', { name: 'Continuer', disabled: true }).waitFor();
});

test('a number without an account is noticed before it gets money, and a reload brings no payment back', async () => {
  startAnew();
  await page.goto(`${TRANSFER}?to=71550009&amount=100`);
  const warning = 'Ce numéro n’a pas de compte Corvane Money.';
  await sees(page, warning);
  await tap(page, 'Continuer');
  await page.getByRole('dialog').getByText(warning).waitFor();
  await page.reload();
  await page.getByRole('textbox', { name: 'Numéro ou nom' }).waitFor();
});

test('in English, what stands in the field after corrections is what is sent', async () => {
  const phone = await takePhone({ as: NALEDI, language: 'en', path: `${TRANSFER}?to=%2B26771000002` });
  const amount = phone.page.getByRole('textbox', { name: 'Amount' });
  const presses = async (...keys: string[]) => {
    for (const key of keys) await amount.press(key);
    return amount.inputValue();
  };
  expect(await presses('1', '2', ',', '5', '0', '0')).toBe('12.500');
  await phone.page.getByText('Two digits at most after the decimal point.').waitFor();
  expect(await presses('Backspace')).toBe('12.50');
  expect(await presses('Home', 'ArrowRight', 'ArrowRight', '5', '0')).toBe('1,250.50');
  await phone.page.getByRole('button', { name: 'Continue' }).tap();
  const look = phone.page.getByRole('dialog');
  await look.getByText('P1,250.50').waitFor();
  await look.getByRole('button', { name: 'Continue' }).tap();
  await typePin(phone.page, DEMO_PIN);
  await phone.page.getByText('Money sent').waitFor();
  expect(phone.sandbox.world.ledger.history(NALEDI)[0]).toMatchObject({ amount: 1250.5 });
});

async function moveMotions(time: number): Promise<void> {
  await page.evaluate((currentTime) => {
    for (const motion of document.getAnimations()) Object.assign(motion, { currentTime });
  }, time);
}

/** Long after the last transfer, so that none counts as its repetition. */
function startAnew(): void {
  world.faults.clear();
  world.minutesAhead += 30;
  block(false);
  if (world.ledger.balance(MAIN) < 1000) {
    world.ledger.transfer({
      service: 'CASHIN',
      from: { msisdn: '71900100', wallet: 'outside' },
      to: MAIN,
      amount: 1000,
    });
  }
}

function countTransfers(): () => number {
  const count = () => world.ledger.history(NALEDI).length;
  const before = count();
  return () => count() - before;
}

function block(isBlocked: boolean): void {
  Object.assign(world.customers.get(NALEDI)!, { isBlocked, wrongPins: 0 });
}

function spendAll(): void {
  world.ledger.pay(MAIN, 'Shop', { service: 'MERCHPAY', amount: world.ledger.balance(MAIN) });
}

test('a link in a refusal opens the terms and nothing else, and where there is room for words only, it is words', async () => {
  const phone = await takePhone({ as: NALEDI, path: '' });
  const { ledger, faults } = phone.sandbox.world;
  ledger.transfer({ service: 'P2P', from: MAIN, to: { msisdn: '71000002', wallet: '12' }, amount: 30 });
  const refusal = { status: 400, message: 'CODE:X;MESSAGE:Trop tard : <a href="/x">lisez pourquoi</a>.' };
  faults.set('/wallet-manager/claims/eligible-cancel-transactions', [refusal]);
  faults.set('/wallet-manager/claims/cancel-transaction', refusal);
  await phone.page.goto('/zmy/p2p-reversal');
  await typePin(phone.page, DEMO_PIN);
  await phone.page.getByRole('link', { name: 'lisez pourquoi' }).tap();
  const dialogs = phone.page.getByRole('dialog');
  await dialogs.getByText('Conditions d’annulation').waitFor();
  await phone.page.waitForTimeout(500);
  expect(await dialogs.count()).toBe(1);
  await tap(phone.page, 'Fermer');

  await tap(phone.page, 'Réessayer');
  await phone.page.getByRole('radio').first().tap();
  await tap(phone.page, 'Continuer');
  await tap(dialogs, 'Continuer');
  await typePin(phone.page, DEMO_PIN);
  await sees(phone.page, /^Trop tard.+lisez pourquoi\./);
});
