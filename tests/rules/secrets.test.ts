import { expect } from 'vitest';
import { PLATFORM_ID } from '../../sandbox/operator/appSettings';
import { DEMO_PIN } from '../../sandbox/world/customers';
import { sees, tap, typePin } from '../support/fingers';
import { agree, fromHome, NALEDI, padFor, tryRules, waysTo } from './tryRules';

tryRules({
  'other people’s tickets are checked by those only whom the shop’s menu names': {
    as: NALEDI,
    ways: waysTo('/marketplace/qrcode-validation'),
    isKept: (page) => sees(page, 'Cette page est réservée à l’équipe de la boutique.'),
  },

  'nor by anybody while the shop’s menu gives no answer': {
    as: NALEDI,
    prepare: async ({ world }) => {
      world.faults.set('/market/configuration/getValue', { status: 500 });
    },
    ways: waysTo('/marketplace/qrcode-validation'),
    isKept: (page) => sees(page, /^Pas de réponse/),
  },

  'the operator’s first PIN opens nothing, and leads to where it is replaced': {
    as: '71000005',
    ways: {
      'the balance': fromHome(({ page }) => tap(page, 'Afficher le solde : Corvane Money')),
      'a transfer': async ({ page }) => {
        await page.goto('/zmy/transfert/from-wallet/?to=71000002&amount=20');
        await agree(page, 'Continuer');
      },
      'cash from an agent': async ({ page }) => {
        await page.goto('/zmy/cashout');
        await page.getByLabel('Code de l’agent').fill('123456');
        await page.getByLabel('Montant').fill('50');
        await agree(page, 'Continuer');
      },
      'a published page': async ({ page }) => {
        await page.goto(`/mini-services/${PLATFORM_ID}/ELECTRICITY`);
        await page.getByText('Plot 8842').tap();
        await tap(page, '50 P');
        await agree(page, 'Acheter');
      },
      'own accounts': async ({ page }) => {
        await page.goto('/zmy/transfert/from-wallet/');
        await tap(page, 'Mes comptes');
      },
      'the history': ({ page }) => page.goto('/zmy/last-transactions'),
      'transfers to take back': ({ page }) => page.goto('/zmy/p2p-reversal'),
      'money for a bank': ({ page }) => page.goto('/zmy/financial-services/bank'),
      'the PUK': ({ page }) => page.goto('/account/'),
    },
    isKept: async (page) => {
      await typePin(page, DEMO_PIN);
      await sees(page, 'Choisissez d’abord votre propre code secret');
      await tap(page, 'Changer mon code secret');
      await sees(page, 'Votre compte a encore son premier code secret');
    },
  },

  'who only holds the phone doesn’t read the answers that unblock the account': {
    as: NALEDI,
    ways: waysTo('/account/zmy/self?action=identification', {
      name: 'Vérifier mon identité',
      hub: '/account/zmy/',
    }),
    isKept: async (page) => {
      await tap(await padFor(page, 'Le formulaire se remplit'), 'Retour');
      await page.getByLabel('Civilité').selectOption('Madame');
      expect(await page.getByLabel('Nom de famille').inputValue()).toBe('');
    },
  },

  'who is paid each month shows after the PIN only': {
    as: NALEDI,
    ways: waysTo('/zmy/last-transactions?segment=RECURRENT'),
    isKept: async (page) => {
      await padFor(page, 'Mes opérations');
      expect(await page.getByText('Botswana Power').count()).toBe(0);
    },
  },
});
