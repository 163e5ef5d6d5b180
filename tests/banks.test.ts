import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { bankPurse } from '../sandbox/world/banks';
import { DEMO_PIN } from '../sandbox/world/customers';
import { sees, tap, typePin } from './support/fingers';
import { takePhone } from './support/takePhone';

const NALEDI = '71000001';
const THABO = '71000002';

test('who has no bank account links one, and then brings money from there', async () => {
  const { page, sandbox } = await takePhone({ as: THABO, path: '/zmy/financial-services/' });
  const { ledger } = sandbox.world;
  const before = ledger.balance({ msisdn: THABO, wallet: '12' });
  await tap(page, 'Mes comptes associés');
  await typePin(page, '1111');
  await sees(page, 'Code secret incorrect. Attention');
  await typePin(page, DEMO_PIN);
  await tap(page, 'Associer');
  await page.getByLabel('Chercher une banque').fill('bank kala');
  await tap(page, 'Kalahari Bank');
  await confirm(page);
  await sees(page, 'Votre compte bancaire est associé');
  await tap(page, 'Fermer');
  await tap(page, 'Retour');

  await tap(page, 'Mes comptes associés');
  await page.getByLabel('Kalahari Bank').check();
  await tap(page, 'Continuer');
  await page.getByRole('textbox', { name: 'Combien ?' }).fill('100');
  await tap(page, 'Continuer');
  await sees(page, '95 P');
  await confirm(page);
  await sees(page, 'Transfert effectué');
  await tap(page, 'Fermer');
  await page.waitForURL('**/home/**');
  expect(ledger.balance({ msisdn: THABO, wallet: '12' })).toBeCloseTo(before + 95, 10);
});

test('money for an account at the partner bank, which is kept for the next time', async () => {
  const path = '/zmy/financial-services/wallet-to-bank';
  const { page, sandbox } = await takePhone({ as: NALEDI, path });
  await page.getByRole('textbox', { name: 'Numéro de compte' }).fill('1234-567 890');
  await page.getByRole('switch', { name: 'Ajouter aux favoris' }).tap();
  await page.getByLabel('Nom').fill('École');
  await tap(page, 'Enregistrer');
  await page.getByRole('button', { name: /École/ }).tap();
  await tap(page, 'Continuer');
  await page.getByRole('textbox', { name: 'Combien ?' }).fill('300');
  // Nothing lies beneath a page that was opened by its address.
  await page.goBack();
  await page.getByRole('textbox', { name: 'Numéro de compte' }).waitFor();
  await tap(page, 'Continuer');
  await page.getByLabel('Origine de l’argent').selectOption('Savings');
  await page.getByLabel('Usage de l’argent').selectOption('Family');
  await tap(page, 'Continuer');
  await sees(page, '308 P');
  await confirm(page);
  await sees(page, 'École, 1234 5678 90');
  expect(sandbox.world.ledger.balance(bankPurse('1234567890'))).toBe(300);
});

test('whose account is blocked reads so once, however well the bank accounts are known', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '' });
  const openAccounts = async () => {
    await page.goto('/zmy/financial-services/');
    await tap(page, 'Mes comptes associés');
    await typePin(page, DEMO_PIN);
  };
  await openAccounts();
  await sees(page, 'Kalahari Bank');
  sandbox.world.customer(NALEDI).isBlocked = true;
  await openAccounts();
  await sees(page, 'Débloquer');
  await tap(page, 'Fermer');
  await tap(page, 'Associer ma banque');
  await page.getByLabel('Chercher une banque').waitFor();
});

async function confirm(page: Page): Promise<void> {
  await page.getByRole('dialog').getByRole('button', { name: 'Continuer' }).tap();
  await typePin(page, DEMO_PIN);
}
