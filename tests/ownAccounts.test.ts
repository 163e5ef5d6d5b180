import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { DEMO_PIN } from '../sandbox/customers';
import type { Fault } from '../sandbox/faults';
import { BONUSES } from '../sandbox/Ledger';
import type { World } from '../sandbox/World';
import { sees, tap, typePin } from './support/fingers';
import { takePhone } from './support/takePhone';

const NALEDI = '71000001';
const THABO = '71000002';

test('money moves between own accounts, with a receipt to send to somebody', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI });
  const moved = watchSavings(sandbox.world);
  await moveFromSavings(page, DEMO_PIN);
  await sees(page, 'Nouveau solde');
  expect(moved()).toBe(150);

  const [download] = await Promise.all([page.waitForEvent('download'), tap(page, 'Partager le reçu')]);
  expect(download.suggestedFilename()).toBe('recu_transfert_money_inter_account.png');
  await page.getByRole('dialog').getByRole('button', { name: 'Fermer' }).tap();
  await page.waitForURL('**/home/**');
});

test.each<[string, { pin?: string; fault?: Fault }, string, number]>([
  ['a wrong PIN', { pin: '1111' }, 'Code secret incorrect.', 0],
  ['a connection that drops', { fault: 'drop-after' }, 'nous ne savons pas', 150],
])('after %s the screen says what has become of the money', async (_case, scene, words, amount) => {
  const { page, sandbox } = await takePhone({ as: NALEDI });
  const moved = watchSavings(sandbox.world);
  if (scene.fault) sandbox.world.faults.set('/wallet-manager/transaction/zmy/inter-wallet', scene.fault);
  await moveFromSavings(page, scene.pin ?? DEMO_PIN);
  await sees(page, words);
  expect(moved()).toBe(amount);
});

test('a bonus is passed on once', async () => {
  const path = `/telco/buy-voice-data/bonus-transfert?to=${THABO}`;
  const { page, sandbox } = await takePhone({ as: NALEDI, path });
  await tap(page, /^500/);
  await tap(page, 'Envoyer');
  await page.getByRole('dialog').getByRole('button', { name: 'Continuer' }).dblclick();
  await sees(page, 'Bonus envoyé');
  const received = BONUSES.map(({ wallet }) => sandbox.world.ledger.balance({ msisdn: THABO, wallet }));
  expect(received).toEqual([0, 500]);
});

async function moveFromSavings(page: Page, pin: string): Promise<void> {
  await page.goto('/zmy/transfert/from-wallet/');
  await tap(page, 'Entre mes comptes');
  await typePin(page, DEMO_PIN);
  await page.getByText('Épargne').tap();
  await page.getByRole('textbox').fill('150');
  await tap(page, 'Continuer');
  await page.getByRole('dialog').getByRole('button', { name: 'Continuer' }).dblclick();
  await typePin(page, pin);
}

/** Tells how much has left the savings for the main account since. */
function watchSavings({ ledger }: World): () => number {
  const balance = (wallet: string) => ledger.balance({ msisdn: NALEDI, wallet });
  const before = [balance('21'), balance('12')] as const;
  return () => {
    const left = before[0] - balance('21');
    expect(balance('12') - before[1]).toBeCloseTo(left, 10);
    return left;
  };
}
