import { expect, test } from 'vitest';
import { button, column, text } from '../../sandbox/miniApps/elements';
import { PLATFORM_ID } from '../../sandbox/operator/appSettings';
import { REMOTE_CONFIGURATION } from '../../sandbox/operator/remoteConfiguration';
import { sees, tap } from '../support/fingers';
import { keptOnPhone } from '../support/phoneMemory';
import { publishPage } from '../support/publishPage';
import { setValues } from '../support/setValues';
import { takePhone } from '../support/takePhone';
import { fromHome, NALEDI, tryRules, waysTo } from './tryRules';

const MINI_SERVICES = `/mini-services/${PLATFORM_ID}`;

tryRules({
  'only those accounts pay that the operator allows': {
    as: NALEDI,
    services: { 'TELCO.SERVICES.BUY_DATA_BUNDLES': { state: 'open', allowWallets: 'ZMY' } },
    ways: waysTo('/telco/buy-voice-data/data-bundles/data-night', {
      name: 'Internet de nuit',
      hub: '/telco/buy-voice-data/data-bundles/',
    }),
    async isKept(page) {
      await sees(page, 'Importer mes contacts');
      await page.getByText('71 00 00 01').filter({ visible: true }).tap();
      await page.getByText('5 Go', { exact: true }).tap();
      await tap(page, 'Continuer');
      await sees(page, 'Compte principal');
      expect(await page.getByRole('radio', { name: 'Crédit' }).count()).toBe(0);
    },
  },

  'merchants are paid from those accounts only that either of their two services allows': {
    as: NALEDI,
    services: {
      'BOTTOM_NAVBAR.QR_CODE': { state: 'closed' },
      'ZMY.SERVICES.PAY_WITH_QRCODE': { state: 'open', allowWallets: 'ZMY' },
    },
    ways: {
      'its tile': async ({ page }) => {
        await page.goto('/zmy/');
        await tap(page, 'Payer un commerçant');
      },
      'the scanner on the money page': async ({ page }) => {
        await page.goto('/zmy/');
        await tap(page, 'Scanner et payer');
      },
      'its address': ({ page }) => page.goto('/zmy/qrcode-payment/'),
    },
    async isKept(page) {
      await page.getByLabel('Code du commerçant').fill('246810');
      await page.getByLabel('Montant').fill('10');
      await tap(page, 'Continuer');
      await sees(page, 'Compte principal');
      expect(await page.getByRole('radio', { name: 'Crédit' }).count()).toBe(0);
    },
  },

  'whoever has no money account is asked for nothing about one': {
    as: NALEDI,
    prepare: async ({ page, world }) => {
      world.customer(NALEDI).wallets = [];
      await page.goto('/home/');
      await expect.poll(() => keptOnPhone(page, 'nerio')).toMatchObject({ hasNotZmy: true });
    },
    ways: {
      ...waysTo('/account/zmy/unlock-account'),
      'a payment': ({ page }) => page.goto('/zmy/cashout'),
      'its short link': fromHome(({ followLink }) => followLink('/handle/debloquer-compte')),
      'its other address': ({ page }) => page.goto('/selfsom'),
      'a published service that only money pays for': fromHome(({ page }) =>
        page.getByText('Frais scolaires', { exact: true }).tap(),
      ),
      'the address of one of its pages': ({ page }) => page.goto(`${MINI_SERVICES}/SCHOOL_FEES_PAY`),
      'a bill': ({ page }) => page.goto(`${MINI_SERVICES}/ELECTRICITY`),
      'a page that lays it over itself': async ({ page }) => {
        const body = column(text('Bonjour'), button('Régler', "modal('SCHOOL_FEES', {})"));
        await publishPage(page, { type: 'Root', body });
        await tap(page, 'Régler');
      },
    },
    isKept: async (page) => {
      await tap(page, 'Non merci');
      await sees(page, /^Bonjour/);
    },
  },
});

test.each([
  ['/account/zmy/self/?action=som', 'Date de naissance'],
  [`${MINI_SERVICES}/TOWN_GUIDE`, 'Que voulez-vous faire ?'],
  ['/nowhere', /^Ce lien ne mène nulle part/],
])('a money account is opened where the operator says: %s', async (address, shown) => {
  // It has the same page, and is another service.
  setValues(REMOTE_CONFIGURATION.APP_SERVICES_CONFIG_2, { 'ALL.SELF_IDENTIFICATIONS': { state: 'closed' } });
  setValues(REMOTE_CONFIGURATION, { SELF_REDIRECTION_URL: address });
  const { page, sandbox } = await takePhone();
  await page.goto(sandbox.world.codes.loginLink('71000004'));
  await tap(page, 'Continuer');
  await sees(page, shown);
});
