/*
 * Checks that a closed service turns customers away by every listed way, and that the app keeps up
 * when the operator closes or opens one later. The lasting rules go to tryRules as a table; two
 * tests stand alone because they change the configuration between steps. All of them rely on one
 * alert text, which shows the closing on the page and, in the phone's memory, that the app has
 * learnt of it.
 */
import { expect, test } from 'vitest';
import { button } from '../../sandbox/miniApps/elements';
import { PLATFORM_ID } from '../../sandbox/operator/appSettings';
import { REMOTE_CONFIGURATION } from '../../sandbox/operator/remoteConfiguration';
import { DEMO_PIN } from '../../sandbox/world/customers';
import { catchLinks } from '../support/catchLinks';
import { sees, tap, turnTo, typePin } from '../support/fingers';
import { holdAnswer } from '../support/holdAnswer';
import { keptOnPhone } from '../support/phoneMemory';
import { publishPage } from '../support/publishPage';
import { setValues } from '../support/setValues';
import { takePhone } from '../support/takePhone';
import { agree, NALEDI, tryRules, type Way, waysTo } from './tryRules';

const GUIDE = `/mini-services/${PLATFORM_ID}/TOWN_GUIDE`;
const TONIGHT = 'De retour à minuit.';

tryRules({
  'what the operator has closed stays closed': {
    as: NALEDI,
    services: { 'TELCO.SERVICES.PASS.DATA_NIGHT': { state: 'closed', alert: TONIGHT } },
    ways: waysTo('/telco/buy-voice-data/data-bundles/data-night', {
      name: 'Internet de nuit',
      hub: '/telco/buy-voice-data/data-bundles/',
    }),
    isKept: (page) => sees(page, TONIGHT),
  },

  'so does a published service': {
    as: NALEDI,
    services: { TOWN_GUIDE: { state: 'closed', alert: TONIGHT } },
    ways: waysTo(GUIDE, { name: 'Guide des villes', hub: '/home/' }),
    isKept: (page) => sees(page, TONIGHT),
  },

  'so do the pages that belong to it': {
    as: NALEDI,
    services: { TOWN_GUIDE: { state: 'closed', alert: TONIGHT } },
    ways: {
      ...waysTo(`${GUIDE}_TOWNS`),
      'a page that lays it over itself': async ({ page }) => {
        // Opens the page by name from a button, without going through its address.
        await publishPage(page, { type: 'Root', body: button('Choisir', `modal('TOWN_GUIDE_TOWNS', {})`) });
        await tap(page, 'Choisir');
      },
    },
    isKept: (page) => sees(page, TONIGHT),
  },

  'so do the next steps of a service, and its other addresses': {
    as: NALEDI,
    services: Object.fromEntries(
      [
        'BOTTOM_NAVBAR.SHOP',
        'ALL.CORNER_TV',
        'ZMY.SERVICES.ESPORT',
        'ALL.SPONSORING',
        'ALL.ACCOUNT.UNBLOCK_ACCOUNT',
        'TELCO.SERVICES.HOME_INTERNET',
      ].map((id) => [id, { state: 'closed', alert: TONIGHT }]),
    ),
    ways: Object.fromEntries(
      [
        '/marketplace/physical',
        '/marketplace/detailed-sva/10',
        '/marketplace/detailed-physical-shop/101',
        '/corner-tv/detail/1',
        '/e-sports/streaming/12',
        '/sponsoring/invite',
        '/selfsom',
        '/telco/corvane-internet/',
      ].map((address): [string, Way] => [address, ({ page }) => page.goto(address)]),
    ),
    // Every address has to show the alert itself; merely not showing the service would not do.
    isKept: (page) => sees(page, TONIGHT),
  },
});

test('a page closes with its service, but tells first how its payment has ended', async () => {
  const { page } = await takePhone({ as: NALEDI });
  await sees(page, 'Bonjour Naledi');
  // The form takes both, and they leave its address.
  await page.goto('/zmy/transfert/from-wallet/?to=71000002&amount=20');
  await agree(page, 'Continuer');
  await typePin(page, DEMO_PIN);
  await sees(page, 'Argent envoyé');
  // Comes after the payment has ended, so the app has a result to show and a closed service at the
  // same time.
  setValues(REMOTE_CONFIGURATION.APP_SERVICES_CONFIG_2, {
    'ZMY.SERVICES.TRANSFERT': { state: 'closed', alert: TONIGHT },
  });
  await turnTo(page, 'visible');
  // Makes sure that the closing has reached the phone. Only then does it mean something that the
  // result is still shown, and that the alert waits until the dialog is closed.
  await expect.poll(async () => JSON.stringify(await keptOnPhone(page, 'nerio'))).toContain(TONIGHT);
  await sees(page, 'Argent envoyé');
  await tap(page.getByRole('dialog'), 'Fermer');
  await sees(page, TONIGHT);
  expect(page.url()).toContain('/home');
});

test('what was closed at the last visit, and is open by now, turns nobody away', async () => {
  const table = REMOTE_CONFIGURATION.APP_SERVICES_CONFIG_2 as Record<string, object>;
  setValues(table, { 'ZMY.SERVICES.BILLERS': { state: 'closed', alert: TONIGHT } });
  const { page } = await takePhone({ as: NALEDI });
  const followLink = await catchLinks(page);
  const ways = {
    'its tile': () => tap(page, 'Eau et électricité'),
    'its short link': () => followLink('/handle/billers'),
    'its address': () => page.goto('/zmy/bills'),
  };
  for (const go of Object.values(ways)) {
    // Each round needs a phone that remembers the service as closed, and the round before has left
    // it open.
    table['ZMY.SERVICES.BILLERS'] = { state: 'closed', alert: TONIGHT };
    await page.goto('/home/');
    await expect.poll(async () => JSON.stringify(await keptOnPhone(page, 'nerio'))).toContain(TONIGHT);
    table['ZMY.SERVICES.BILLERS'] = { state: 'open' };
    // The answer takes longer than the customer.
    const configuration = await holdAnswer(page, '**/configs?key=APP_SERVICES_CONFIG_2');
    await page.reload();
    await sees(page, /^Bonjour/);
    await go();
    // Released only after the customer has moved, so the page has to open although the move was
    // made on outdated knowledge.
    configuration('comes');
    await sees(page, /^Électricité$/);
    // Takes the hold away before the next round, whose first visit needs its configuration without
    // delay.
    await page.unrouteAll({ behavior: 'wait' });
  }
});
