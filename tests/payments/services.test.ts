import { PLATFORM_ID } from '../../sandbox/operator/appSettings';
import { pastSponsorships } from '../../sandbox/world/sponsorships';
import { doubleTap, tap, tapTwice } from '../support/fingers';
import { tryPayments } from './tryPayments';

const NALEDI = '71000001';

tryPayments({
  'a digital service': {
    call: '/market/sva/subscribeSva',
    order: async (page, { marketplace }) => {
      const own = marketplace.visitor(NALEDI);
      if (own.subscriptions.length) {
        // Before the app knows that the last order is booked, nobody can give another.
        await page.goto('/marketplace/digital-services');
        await page.getByRole('button', { name: 'Mon accès' }).waitFor();
        own.subscriptions = [];
      }
      await page.goto('/marketplace/detailed-sva/169');
      await tapTwice(page.getByRole('button', { name: 'S’abonner' }).last());
      await page.getByRole('dialog').getByText('Corvane Money', { exact: true }).tap();
    },
    done: 'Votre abonnement a commencé',
  },
  'rewards for invitations': {
    call: '/sponsoring/conversions',
    order: async (page, world) => {
      world.sponsorships.push(...pastSponsorships(0));
      await page.goto('/sponsoring/');
      await tap(page, 'Encaisser mes gains');
    },
    provesPin: '/wallet-manager/checkSecret',
    done: 'Vos gains sont sur votre compte',
  },
  'electricity from a mini-service': {
    call: `/platform/api/v1/c/apps/${PLATFORM_ID}/exec/power/buy`,
    order: async (page) => {
      await page.goto(`/mini-services/${PLATFORM_ID}/ELECTRICITY`);
      await page.getByText('Plot 8842').tap();
      await tap(page, '50 P');
      await doubleTap(page, 'Acheter');
    },
    done: 'Électricité achetée',
    takesAllRoads: true,
    carriesNoToken: true,
  },
  'a cart': {
    call: '/market/client-card/doCommande',
    order: async (page, { marketplace }) => {
      const product = [...marketplace.stock.keys()].find(({ price }) => price < 100)!;
      marketplace.visitor(NALEDI).cart = [{ id: 1, product, quantity: 1 }];
      await page.goto('/marketplace/recovery');
      await tap(page, 'En agence');
      await page.getByText('Corvane Main Mall').tap();
      await doubleTap(page, 'Confirmer');
      await page.getByRole('dialog').getByText('Corvane Money', { exact: true }).tap();
    },
    done: 'Votre commande est dans',
  },
  'tickets for an event': {
    call: '/market/tickets/doCommande',
    order: async (page, { marketplace }) => {
      const event = [...marketplace.stock.keys()].find(
        ({ article }) => article.event && article.price === 40,
      )!;
      await page.goto(`/marketplace/detailed-ticket/${event.id}`);
      await page.getByRole('button', { name: 'Un de plus' }).first().tap();
      await doubleTap(page, 'Acheter');
      await page.getByRole('dialog').getByText('Corvane Money', { exact: true }).tap();
    },
    done: 'Vos billets sont dans',
  },
});
