/*
 * Hands two rules to tryRules: services meant for another customer profile appear in no list, and
 * a link with the whole address of one of the app's pages opens that page in place. Each rule
 * brings its customer, configuration, ways and one check. Ways that act on the page already open
 * are wrapped in fromHome; the others open a page themselves.
 */
import { expect } from 'vitest';
import { button } from '../../sandbox/miniApps/elements';
import { sees, tap } from '../support/fingers';
import { keptOnPhone } from '../support/phoneMemory';
import { publishPage } from '../support/publishPage';
import { fromHome, NALEDI, tapAdvertisement, tryRules } from './tryRules';

tryRules({
  'what is hidden from customers like this one is in no list': {
    as: NALEDI,
    settings: { ENABLED_CHECK_CUSTOMER_PROFIL: true },
    /** The app asks for the profile as soon as it knows that it has to. */
    prepare: ({ page }) =>
      expect
        .poll(async () => {
          // Opened again in each round, because the profile may only be asked for on a later visit
          // than the one that shows it is needed. The lists can't be judged before it is there.
          await page.goto('/home/');
          await page.waitForLoadState('networkidle');
          return JSON.stringify(await keptOnPhone(page, 'nerio')).includes('"ZMY_PROFIL"');
        })
        .toBe(true),
    services: {
      SCHOOL_FEES: { state: 'open', profil: 'SUBSCRIBER' },
      'TELCO.SERVICES.PASS.NETVO': { state: 'open', profil: 'SUBSCRIBER' },
      'ZMY.SERVICES.TRANSFERT': { state: 'open', profil: 'SUBSCRIBER' },
      'ALL.SPONSORING': { state: 'open', profil: 'SUBSCRIBER' },
    },
    ways: {
      home: fromHome(({ page }) => sees(page, 'Découvrez Palvo')),
      'the money page': async ({ page }) => {
        // A way ends by waiting for an entry that does belong in the list, so that the check,
        // which counts at once, doesn't find an empty page and pass.
        await page.goto('/zmy/');
        await sees(page, 'Services financiers');
      },
      'the page of all bundles': async ({ page }) => {
        await page.goto('/telco/buy-voice-data/data-bundles/');
        await sees(page, 'Internet de nuit');
      },
      'the search': fromHome(async ({ page }) => {
        await tap(page, 'Recherche');
        await sees(page, 'Guide des villes');
      }),
    },
    isKept: async (page) => {
      const hidden = /Frais scolaires|Netvo$|Envoyer de l’argent|Parrainage/;
      // Covers visible text as well as buttons whose name comes only from a label.
      const shown = page.getByText(hidden).or(page.getByRole('button', { name: hidden }));
      expect(await shown.filter({ visible: true }).count()).toBe(0);
    },
  },

  'the whole address of a page is that page, and no second copy of the app': {
    as: NALEDI,
    services: { 'ALL.SURVEY': { state: 'open' } },
    ways: {
      'a banner': async ({ page, url }) => {
        const banner = {
          id: 1,
          name: 'Réglez tout',
          link: 'assets/v1/svg/market.svg',
          redirectlink: wholeAddress(url),
        };
        // Has to stand before the page is opened, or the app could receive the real banners.
        await page.route('**/images-sliders/all-client?*', (route) => route.fulfill({ json: [banner] }));
        await page.goto('/marketplace/');
        await tap(page, 'Réglez tout');
      },
      'an advertisement': fromHome(({ page, url }) =>
        tapAdvertisement(page, { external: wholeAddress(url) }),
      ),
      'a story': fromHome(async ({ page, url }) => {
        const extra = { actiontext: 'Régler' };
        const action = { page: { external: wholeAddress(url) } };
        const slide = { id: 1, title: 'Ce soir', type: 'text', caption: 'Réglez tout', action, extra };
        await page.route('**/stories?*parent=1*', (route) => route.fulfill({ json: [slide] }));
        await tap(page, 'Ce soir');
        // The clock of a story runs a hundred times faster here: no time to wait until the button stands still.
        await page.getByRole('button', { name: 'Régler' }).dispatchEvent('click');
      }),
      'a published page': async ({ page, url }) => {
        const way = button('Ouvrir', `openUrl('${wholeAddress(url)}')`);
        await publishPage(page, { type: 'Root', body: way });
        await tap(page, 'Ouvrir');
      },
      'a message': fromHome(async ({ page, world, url }) => {
        // The text is the same in both languages, so the message reads alike whichever one the app
        // uses.
        const [title, action] = [textOf('Réglez tout'), textOf('Régler')];
        world.mailbox.showMessage(NALEDI, { title, body: title, action, link: wholeAddress(url) });
        await tap(page, 'Régler');
      }),
      'a survey': async ({ page, url }) => {
        const survey = { key: 'SURVEY_URL', value: wholeAddress(url) };
        await page.route('**/api/configs?key=SURVEY_URL', (route) => route.fulfill({ json: [survey] }));
        await page.goto('/help/survey/');
      },
    },
    isKept: async (page) => {
      await page.waitForURL('**/settings?from=elsewhere');
      await sees(page, 'Paramètres');
      // Counts tabs and frames: [1, 1] is the one page with only its main frame, while an embedded
      // copy would give [1, 2].
      expect([page.context().pages().length, page.frames().length]).toEqual([1, 1]);
    },
  },
});

/**
 * Being a const below the call, it is not ready until the module has been evaluated; it may only
 * be used inside ways that run after that.
 */
const textOf = (text: string) => ({ fr: text, en: text });

/** As people write it: whether a site's name has capitals makes no difference to browsers. */
function wholeAddress(url: string): string {
  // Expects the bare origin without a last "/", since the path is simply appended.
  return `${url.replace('localhost', 'LocalHost')}/settings?from=elsewhere`;
}
