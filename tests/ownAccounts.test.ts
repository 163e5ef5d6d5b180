import { expect, test } from 'vitest';
import { DEMO_PIN } from '../sandbox/customers';
import type { Fault } from '../sandbox/faults';
import { BONUSES } from '../sandbox/Ledger';
import { sees, tap, typePin } from './support/fingers';
import { takePhone } from './support/takePhone';

const NALEDI = '71000001';
const THABO = '71000002';

test.each<[string, { fault?: Fault; pin?: string }, string, number]>([
  ['in order', {}, 'C’est envoyé', 150],
  ['with a wrong PIN', { pin: '1111' }, 'Code secret incorrect.', 0],
  ['with a connection that drops', { fault: 'drop-after' }, 'nous ne savons pas', 150],
])('money between own accounts, %s', async (_case, { fault, pin = DEMO_PIN }, words, moved) => {
  const { page, sandbox } = await takePhone({ as: NALEDI });
  const { ledger, faults } = sandbox.world;
  const balances = () => ['21', '12'].map((wallet) => ledger.balance({ msisdn: NALEDI, wallet }));
  const [savings = 0, main = 0] = balances();
  if (fault) faults.set('/wallet-manager/transaction/zmy/inter-wallet', fault);

  await page.goto('/zmy/transfert/from-wallet/');
  await tap(page, 'Entre mes comptes');
  await typePin(page, DEMO_PIN);
  await page.getByText('Épargne').tap();
  await page.getByRole('textbox').fill('150');
  await tap(page, 'Continuer');
  await page.getByRole('dialog').getByRole('button', { name: 'Continuer' }).dblclick();
  await typePin(page, pin);
  await sees(page, words);
  expect(balances()).toEqual([savings - moved, main + moved]);
});

test('the receipt can be sent to somebody as a picture', async () => {
  const { page } = await takePhone({ as: NALEDI, path: `/zmy/transfert/from-wallet/?to=${THABO}&amount=20` });
  await sees(page, 'Thabo Moeti');
  await tap(page, 'Continuer');
  await page.getByRole('dialog').getByRole('button', { name: 'Continuer' }).tap();
  await typePin(page, DEMO_PIN);
  await sees(page, 'Nouveau solde');
  const [download] = await Promise.all([page.waitForEvent('download'), tap(page, 'Partager le reçu')]);
  expect(download.suggestedFilename()).toBe('recu_transfert_money.png');
});

test.each<[string, Fault | undefined, string, number]>([
  ['in order', undefined, 'Bonus envoyé', 500],
  ['with a refusal', { status: 400 }, 'Le bonus n’a pas été envoyé.', 0],
  ['with a connection that drops', 'drop-after', 'nous ne savons pas', 500],
])('a bonus is passed on, %s', async (_case, fault, words, received) => {
  const { page, sandbox } = await takePhone({
    as: NALEDI,
    path: `/telco/buy-voice-data/bonus-transfert?to=${THABO}`,
  });
  if (fault) sandbox.world.faults.set('/transfer/bonus', fault);
  await tap(page, /^500/);
  await tap(page, 'Envoyer');
  await page.getByRole('dialog').getByRole('button', { name: 'Continuer' }).dblclick();
  await sees(page, words);
  const balances = BONUSES.map(({ wallet }) => sandbox.world.ledger.balance({ msisdn: THABO, wallet }));
  expect(Math.max(...balances)).toBe(received);
});
