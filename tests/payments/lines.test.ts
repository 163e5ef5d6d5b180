import { AIRTIME } from '../../sandbox/world/Ledger';
import { payLoanBack } from '../../sandbox/world/loans';
import { doubleTap, tap } from '../support/fingers';
import { tryPayments } from './tryPayments';

const NALEDI = '71000001';
const LINE = '/telco/buy-voice-data';

tryPayments({
  'a bonus for a friend': {
    call: '/transfer/bonus',
    order: async (page) => {
      await page.goto(`${LINE}/bonus-transfert?to=71000002`);
      await tap(page, /^500/);
      await doubleTap(page, 'Envoyer');
    },
    asksNoPin: true,
    done: 'Bonus envoyé',
  },
  'a top-up': {
    call: '/purchase-manager/purchase/credit',
    order: (page) => page.goto(`${LINE}/buy-voice?to=71000002&amount=20`),
    done: 'Crédit acheté',
  },
  'airtime for a friend': {
    call: '/wallet-manager/transaction/telco/p2p',
    order: async (page) => {
      // Without a connection nobody could say later whether a PIN is wanted.
      const isPinWanted = page.waitForResponse(/PIN_P2P/);
      await page.goto(`${LINE}/p2p-transfert`);
      await isPinWanted;
      await page.getByLabel('Numéro ou nom').fill('71000002');
      await tap(page, 'Continuer');
      await tap(page, '5 P');
      await doubleTap(page, 'Envoyer');
    },
    asksNoPin: true,
    done: 'Crédit envoyé',
  },
  'a bundle': {
    call: '/purchase-manager/purchase/bundle',
    order: async (page) => {
      await page.goto(`${LINE}/buy-data`);
      await page.getByText('71 00 00 01').tap();
      await tap(page, 'Pour une semaine');
      await page.getByText('1 Go', { exact: true }).tap();
      await doubleTap(page, 'Continuer');
      await page.getByRole('dialog').getByText('Corvane Money', { exact: true }).tap();
    },
    done: 'Forfait acheté',
  },
  'an internet pass from the airtime': {
    call: '/purchase-manager/purchase/bundle',
    order: async (page) => {
      await page.goto(`${LINE}/international-packages?to=71000002`);
      await page.getByText('1 Go, jour et nuit').tap();
      await doubleTap(page, 'Continuer');
      await page.getByRole('dialog').getByText('Crédit', { exact: true }).tap();
    },
    asksNoPin: true,
    done: 'Forfait acheté',
  },
  'an advance': {
    call: '/purchase-manager/loan/credit-and-bundle',
    order: async (page, world) => {
      const line = { msisdn: NALEDI, wallet: AIRTIME };
      payLoanBack(world, line);
      // Who has enough airtime is lent none.
      const tooMuch = world.ledger.balance(line) - 50;
      if (tooMuch > 0) world.ledger.pay(line, 'Calls', { service: 'CALLS', amount: tooMuch });
      await page.goto('/telco/emergency');
      await page.getByText('20 P', { exact: true }).tap();
      await doubleTap(page, 'Continuer');
    },
    asksNoPin: true,
    done: 'Votre avance de crédit est là.',
  },
  'a bundle for the box at home': {
    call: '/purchase-manager/purchase/bundle',
    order: async (page) => {
      await page.goto('/corvane-internet/home/nettora');
      await page.getByLabel('Numéro de la box').fill('3912345');
      await tap(page, 'Continuer');
      await page.getByText('Nettora Lite').tap();
      await doubleTap(page, 'Continuer');
      await page.getByRole('dialog').getByText('Corvane Money', { exact: true }).tap();
    },
    done: 'Achat réussi',
  },
  'a month that was paid for a box in advance': {
    call: '/quibo/quibo/activate-pre-purchase',
    order: async (page, world) => {
      const box = world.box('3912345');
      box.monthsLeft = 3;
      await page.goto('/telco/suivi-conso/?s=RESIDENCE');
      await page.getByRole('textbox').fill(box.number);
      await tap(page, 'Chercher');
      await page.getByRole('switch', { name: 'Démarrer le mois suivant' }).tap();
      await doubleTap(page, 'Continuer');
    },
    count: (world) => -world.box('3912345').monthsLeft,
    done: 'a démarré pour le mois suivant',
  },
  'a bundle from an advertisement': {
    call: '/place-plan',
    order: async (page) => {
      await page.goto('/telco/');
      await tap(page, 'Week-end malin Acheter');
    },
    agree: 'Confirmer',
    asksNoPin: true,
    done: 'Vous allez recevoir un SMS',
  },
});
