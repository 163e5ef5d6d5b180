import type { Page } from 'playwright-core';
import { doubleTap, openWithPin, tap } from '../support/fingers';
import { tryPayments } from './tryPayments';

const NALEDI = '71000001';

tryPayments({
  'a shop': {
    call: '/payment-manager/zmy/merch-pay/one-step',
    order: async (page) => {
      await page.goto('/zmy/qrcode-payment/');
      await page.getByLabel('Code du commerçant').fill('246810');
      await page.getByLabel('Montant').fill('48,75');
      await doubleTap(page, 'Continuer');
    },
    done: 'Paiement effectué',
  },
  'cash from an agent': {
    call: '/wallet-manager/transaction/zmy/cashout',
    order: async (page) => {
      await page.goto('/zmy/cashout');
      await page.getByLabel('Code de l’agent').fill('123456');
      await page.getByLabel('Montant').fill('500');
      await doubleTap(page, 'Continuer');
    },
    done: 'Retrait confirmé',
  },
  'cash that an agent offers': {
    call: '/wallet-manager/confirm-transaction',
    order: async (page, world) => {
      world.startWithdrawal(NALEDI, 150);
      await page.goto('/home/');
    },
    agree: 'Confirmer',
    endsInWords: true,
    done: 'Retrait confirmé',
  },
  'an end to an automatic payment': {
    call: '/auto-debit/mandates/delete',
    count: (world) => world.customer(NALEDI).stoppedPayments!.length,
    order: async (page, world) => {
      world.customer(NALEDI).stoppedPayments = [];
      await page.goto('/zmy/last-transactions/?segment=RECURRENT');
      await openWithPin(page);
      await page.getByText('Botswana Power').tap();
    },
    agree: 'Arrêter ce paiement',
    done: 'est arrêté',
  },
  'a new card': {
    call: '/userId/confirmAssociation',
    count: (world) => (world.customer(NALEDI).hasNewCard ? 0 : 1),
    order: async (page, world) => {
      world.customer(NALEDI).hasNewCard = true;
      await page.goto('/zmy/activate-card/');
      await doubleTap(page, 'Continuer');
    },
    agree: 'Confirmer',
    done: 'Votre carte est confirmée',
  },
  'a link to a bank': {
    call: '/wallet-manager/bank/subscribe',
    count: (world) => world.customer(NALEDI).bankAccounts!.length,
    order: async (page, world) => {
      world.customer(NALEDI).bankAccounts = [];
      await page.goto('/zmy/financial-services/subscription');
      await doubleTap(page, 'Kalahari Bank');
    },
    endsInWords: true,
    done: 'est associé à Corvane Money',
  },
  'money from a bank': {
    call: '/wallet-manager/bank/transactions',
    order: async (page) => {
      await openBankAccounts(page, 'Kalahari Bank');
      await orderAmount(page, '100');
    },
    done: 'Transfert effectué',
  },
  'money for a linked bank account': {
    call: '/wallet-manager/bank/transactions',
    order: async (page) => {
      await openBankAccounts(page, 'Corvane Money');
      await page.getByLabel('Kalahari Bank').check();
      await tap(page, 'Continuer');
      await orderAmount(page, '100');
    },
    done: 'Transfert effectué',
  },
  'money for a bank account': {
    call: '/cbw/bank/transactions',
    order: async (page) => {
      await page.goto('/zmy/financial-services/wallet-to-bank');
      await page.getByRole('textbox', { name: 'Numéro de compte' }).fill('1234567890');
      await tap(page, 'Continuer');
      await page.getByLabel('Origine de l’argent').selectOption('Savings');
      await page.getByLabel('Usage de l’argent').selectOption('Family');
      await orderAmount(page, '300');
    },
    done: 'Transfert effectué',
  },
});

async function openBankAccounts(page: Page, from: string): Promise<void> {
  await page.goto('/zmy/financial-services/bank');
  await openWithPin(page);
  await page.getByLabel(from).check();
  await tap(page, 'Continuer');
}

async function orderAmount(page: Page, amount: string): Promise<void> {
  await page.getByRole('textbox', { name: 'Combien ?' }).fill(amount);
  await doubleTap(page, 'Continuer');
}
