import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { DEMO_PIN } from '../sandbox/world/customers';
import { BONUSES } from '../sandbox/world/Ledger';
import type { World } from '../sandbox/world/World';
import { sees, takeNote, tap, tapTwice, typeDigits, typePin } from './support/fingers';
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

test('a wrong PIN moves nothing', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI });
  const moved = watchSavings(sandbox.world);
  await moveFromSavings(page, '1111');
  await sees(page, 'Code secret incorrect.');
  expect(moved()).toBe(0);
});

test('a session that is over when the accounts open leaves the welcome page, with nothing over it', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '/zmy/transfert/from-wallet/' });
  await tap(page, 'Mes comptes');
  await typeDigits(page);
  sandbox.world.endSessions();
  await tap(page, 'OK');
  await sees(page, 'connectez-vous à nouveau');
  await page.waitForTimeout(500);
  expect(await page.getByRole('dialog').count()).toBe(0);
});

test('a payment right after another goes once, even when its connection breaks, and covers the balances', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI });
  const moved = watchSavings(sandbox.world);
  await moveFromSavings(page, DEMO_PIN);
  await sees(page, 'Nouveau solde');
  sandbox.world.faults.set('/wallet-manager/transaction/zmy/inter-wallet', 'drop-after');
  await moveFromSavings(page, DEMO_PIN);
  await sees(page, 'nous ne savons pas');
  expect(moved()).toBe(300);
  await takeNote(page);
  await tap(page, 'Voir mes soldes');
  await sees(page, /^600\sP$/);
});

test('a bonus is passed on once', async () => {
  const path = `/telco/buy-voice-data/bonus-transfert?to=${THABO}`;
  const { page, sandbox } = await takePhone({ as: NALEDI, path });
  await tap(page, /^500/);
  await tap(page, 'Envoyer');
  await tapTwice(page.getByRole('dialog').getByRole('button', { name: 'Continuer' }));
  await sees(page, 'Bonus envoyé');
  const received = BONUSES.map(({ wallet }) => sandbox.world.ledger.balance({ msisdn: THABO, wallet }));
  expect(received).toEqual([0, 500]);
});

async function moveFromSavings(page: Page, pin: string): Promise<void> {
  await page.goto('/zmy/transfert/from-wallet/');
  await tap(page, 'Mes comptes');
  await typePin(page, DEMO_PIN);
  await page.getByText('Épargne').tap();
  await page.getByRole('textbox').fill('150');
  await tap(page, 'Continuer');
  await tapTwice(page.getByRole('dialog').getByRole('button', { name: 'Continuer' }));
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
