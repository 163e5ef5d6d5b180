import { doubleTap, openWithPin, sees, tap } from '../support/fingers';
import { tryPayments } from './tryPayments';

const NALEDI = '71000001';
const TRANSFER = '/zmy/transfert/from-wallet/';

tryPayments({
  'a transfer': {
    call: '/wallet-manager/transaction/zmy/p2p',
    order: async (page) => {
      await page.goto(`${TRANSFER}?to=%2B26771000002&amount=100`);
      await sees(page, 'Thabo Moeti');
      await doubleTap(page, 'Continuer');
    },
    done: 'Argent envoyé',
    takesAllRoads: true,
  },
  'a transfer to another network': {
    call: '/wallet-manager/transaction/zmy/tno',
    order: async (page) => {
      await page.goto(`${TRANSFER}?to=%2B26772345678&amount=100`);
      await sees(page, /^Ce numéro n’a pas de compte Corvane Money/);
      await doubleTap(page, 'Continuer');
    },
    done: 'Argent envoyé',
  },
  'a transfer abroad': {
    call: '/wallet-manager/transaction/irt/p2p/validate',
    order: async (page) => {
      await page.goto(TRANSFER);
      await page.getByText('Ama Mensah').tap();
      await tap(page, '100 P');
      await page.getByLabel('Motif').selectOption({ index: 1 });
      await doubleTap(page, 'Continuer');
    },
    done: 'Votre transfert est parti à l’étranger',
  },
  'a transfer between own accounts': {
    call: '/wallet-manager/transaction/zmy/inter-wallet',
    order: async (page) => {
      await page.goto(TRANSFER);
      await tap(page, 'Mes comptes');
      await openWithPin(page);
      await page.getByText('Épargne').tap();
      await page.getByRole('textbox').fill('150');
      await doubleTap(page, 'Continuer');
    },
    done: 'Nouveau solde',
  },
  'a transfer taken back': {
    call: '/wallet-manager/claims/cancel-transaction',
    order: async (page, { ledger }) => {
      const [from, to] = [NALEDI, '71000002'].map((msisdn) => ({ msisdn, wallet: '12' }));
      ledger.transfer({ service: 'P2P', from: from!, to: to!, amount: 30 });
      await page.goto('/zmy/p2p-reversal');
      await openWithPin(page);
      await page.getByRole('radio').first().tap();
      await doubleTap(page, 'Continuer');
    },
    done: 'L’argent revient sur votre compte.',
  },
});
