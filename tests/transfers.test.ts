import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { DEMO_PIN } from '../sandbox/customers';
import type { Fault } from '../sandbox/faults';
import type { World } from '../sandbox/World';
import { takePhone } from './support/takePhone';

const NALEDI = '71000001';
const THABO = '71000002';
const SEND = '/wallet-manager/transaction/zmy/p2p';
const REPEAT = `/zmy/transfert/from-wallet/?to=%2B267${THABO}&amount=100`;

const UNKNOWN = 'nous ne savons pas si l’opération est passée (100 P → Thabo Moeti, 71 00 00 02)';
const SENT = 'C’est envoyé';

test.each<[string, { fault?: Fault; pin?: string; before?: (world: World) => void }, string, number]>([
  ['in order', {}, SENT, 1],
  ['with a connection that drops before the transfer', { fault: 'drop-before' }, UNKNOWN, 0],
  ['with a connection that drops after the transfer', { fault: 'drop-after' }, UNKNOWN, 1],
  ['with an answer that comes too late', { fault: 'stall-after' }, UNKNOWN, 1],
  ['with an answer that is no JSON', { fault: 'rubbish' }, UNKNOWN, 0],
  ['with a gateway that has lost the back end', { fault: { status: 504 } }, UNKNOWN, 0],
  ['with a wrong PIN', { pin: '1111' }, 'Code secret incorrect.', 0],
  ['with a blocked account', { before: block }, 'est bloqué', 0],
  ['with too little money', { before: spendAll }, 'Votre solde est insuffisant.', 0],
])('a transfer %s: the screen says what the ledger holds', async (_case, scene, words, count) => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: REPEAT });
  const { world } = sandbox;
  await sees(page, 'Thabo Moeti');
  scene.before?.(world);
  const sent = countTransfers(world);

  await doubleTap(page, 'Continuer');
  await sees(page, '101 P');
  await doubleTap(page, 'Continuer');
  if (scene.fault) world.faults.set(SEND, scene.fault);
  await page.clock.install();
  await typePin(page, scene.pin ?? DEMO_PIN);
  if (scene.fault === 'stall-after') {
    await sees(page, 'Opération en cours…');
    await page.clock.fastForward('01:01');
  }
  await sees(page, words);
  expect(sent()).toBe(count);
});

test('"back" at each step sends nothing and keeps what was entered', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: REPEAT });
  const sent = countTransfers(sandbox.world);
  const amount = page.getByLabel('Montant', { exact: false }).first();
  await sees(page, 'Thabo Moeti');

  await tap(page, 'Continuer');
  await sees(page, '101 P');
  await page.goBack();
  await tap(page, 'Continuer');
  await sees(page, '101 P');
  await tap(page, 'Continuer');
  await page.getByRole('dialog', { name: 'Entrez votre code secret' }).waitFor();
  await page.goBack();
  expect(await amount.inputValue()).toBe('100');

  sandbox.world.faults.set(SEND, 'stall');
  await tap(page, 'Continuer');
  await tap(page, 'Continuer');
  await typePin(page, DEMO_PIN);
  await sees(page, 'Opération en cours…');
  await page.goBack();
  expect(await page.getByText('Opération en cours…').isVisible()).toBe(true);
  expect(sent()).toBe(0);
});

function countTransfers({ ledger }: World): () => number {
  const before = ledger.history(NALEDI).length;
  return () => ledger.history(NALEDI).length - before;
}

function block({ customers }: World): void {
  customers.get(NALEDI)!.isBlocked = true;
}

function spendAll({ ledger }: World): void {
  const purse = { msisdn: NALEDI, wallet: '12' };
  ledger.pay(purse, 'Shop', { service: 'MERCHPAY', amount: ledger.balance(purse) });
}

async function tap(page: Page, name: string): Promise<void> {
  await page.getByRole('button', { name, exact: true }).last().tap();
}

async function doubleTap(page: Page, name: string): Promise<void> {
  await page.getByRole('button', { name, exact: true }).last().dblclick();
}

async function sees(page: Page, text: string): Promise<void> {
  await page.getByText(text).last().waitFor();
}

async function typePin(page: Page, pin: string): Promise<void> {
  for (const digit of pin) await tap(page, digit);
  await doubleTap(page, 'OK');
}
