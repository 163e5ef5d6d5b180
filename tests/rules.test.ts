/*
 * Drives the app in a browser page against a sandboxed operator and checks that a rule holds
 * whichever way a customer takes. The table gives each rule its customer, the configuration set
 * before the phone is taken, an optional preparation, the ways in, and one check that is run after
 * every way. A parametrised test turns each entry into a test of its own, goes back to home before
 * each way and collects the names of those whose check failed. Helpers build the ways that several
 * rules share. Three more tests follow outside the table, for changes during a visit and for a
 * login link.
 */
import type { Locator, Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { button, column, text } from '../sandbox/miniApps/elements';
import { PLATFORM_ID } from '../sandbox/operator/appSettings';
import { REMOTE_CONFIGURATION } from '../sandbox/operator/remoteConfiguration';
import { DEMO_PIN } from '../sandbox/world/customers';
import type { World } from '../sandbox/world/World';
import { catchLinks } from './support/catchLinks';
import { doubleTap, sees, tap, typePin } from './support/fingers';
import { keptOnPhone } from './support/phoneMemory';
import { publishPage } from './support/publishPage';
import { setValues } from './support/setValues';
import { takePhone } from './support/takePhone';

/** Somebody tries to get past a rule. */
interface Attempt {
  page: Page;
  world: World;
  /** Taps a link to the app in another one. */
  followLink(path: string): Promise<void>;
}

/**
 * What it resolves to is ignored, but a rejection is not: the runner awaits a way without
 * catching, so a way that cannot be walked to its end stops the whole test instead of counting as
 * one broken way.
 */
type Way = (attempt: Attempt) => Promise<unknown>;

/** Whatever leads there, it is kept. */
interface Rule {
  as: string;
  /** What the operator has set, for single services and beside these. */
  services?: Readonly<Record<string, object>>;
  /**
   * These go to the top level of the remote configuration, whereas services go into the table
   * APP_SERVICES_CONFIG_2 inside it.
   */
  settings?: Readonly<Record<string, unknown>>;
  /**
   * Runs once, after the phone is taken and before the first way, so what it brings about has to
   * last through all the ways.
   */
  prepare?: Way;
  /**
   * The keys are what a failing test reports. Where a rule spreads waysTo and adds its own, a key
   * used twice would silently replace the earlier way.
   */
  ways: Readonly<Record<string, Way>>;
  /** What the customer comes to, by each of them. */
  isKept: (page: Page) => Promise<unknown>;
}

const NALEDI = '71000001';
const NIGHT = '/telco/buy-voice-data/data-bundles/data-night';
const KABO = '71000004';
const GUIDE = `/mini-services/${PLATFORM_ID}/TOWN_GUIDE`;
const FEES = `/mini-services/${PLATFORM_ID}/SCHOOL_FEES`;
/**
 * Serves two purposes: seen on the page, it shows that the customer was turned away; found in the
 * phone's memory, it shows that the app has learnt of the closing.
 */
const TONIGHT = 'De retour à minuit.';

/**
 * The keys become test titles, and some of them continue the sentence of the entry before, so the
 * order matters to whoever reads the results. The table is built while the module loads, which is
 * why the helpers called directly in it have to be hoisted function declarations.
 */
const RULES: Readonly<Record<string, Rule>> = {
  'what the operator has closed stays closed': {
    as: NALEDI,
    services: { 'TELCO.SERVICES.PASS.DATA_NIGHT': { state: 'closed', alert: TONIGHT } },
    ways: waysTo(NIGHT, { name: 'Internet de nuit', hub: '/telco/buy-voice-data/data-bundles/' }),
    // Looks for the operator's own words, so a way that ends on a blank page or on some other
    // message doesn't pass as closed.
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
        // The page is opened by its bare name from a button, on top of another page, so a check
        // tied to visiting its address would not be enough here.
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
    // Six services are closed and eight addresses tried, so at least one service has to answer for
    // more than one address. The address is also the name of the way, and so a failure lists
    // exactly those that stayed open.
    isKept: (page) => sees(page, TONIGHT),
  },

  'only those accounts pay that the operator allows': {
    as: NALEDI,
    services: { 'TELCO.SERVICES.BUY_DATA_BUNDLES': { state: 'open', allowWallets: 'ZMY' } },
    ways: waysTo(NIGHT, { name: 'Internet de nuit', hub: '/telco/buy-voice-data/data-bundles/' }),
    // Walks the purchase up to the choice of account, because only there can be seen what
    // allowWallets does: with 'ZMY' the main account is offered and credit is not.
    async isKept(page) {
      await sees(page, 'Importer mes contacts');
      await page.getByText('71 00 00 01').filter({ visible: true }).tap();
      // Without exact, this would also match longer texts that contain it, such as "15 Go".
      await page.getByText('5 Go', { exact: true }).tap();
      await tap(page, 'Continuer');
      await sees(page, 'Compte principal');
      // count() doesn't wait. Only because the main account has been seen just before does zero
      // mean "not offered" rather than "not drawn yet".
      expect(await page.getByRole('radio', { name: 'Crédit' }).count()).toBe(0);
    },
  },

  'other people’s tickets are checked by those only whom the shop’s menu names': {
    as: NALEDI,
    ways: waysTo('/marketplace/qrcode-validation'),
    isKept: (page) => sees(page, 'Cette page est réservée à l’équipe de la boutique.'),
  },

  'nor by anybody while the shop’s menu gives no answer': {
    as: NALEDI,
    prepare: async ({ world }) => {
      // Set only once the phone has been taken, and left in place, so each of the ways meets the
      // same failing answer. The rule is that a missing answer must not count as a permission.
      world.faults.set('/market/configuration/getValue', { status: 500 });
    },
    ways: waysTo('/marketplace/qrcode-validation'),
    isKept: (page) => sees(page, /^Pas de réponse/),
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
    // One of the two services is closed, the other open for 'ZMY' alone. So the form still has to
    // open, by every way, and the accounts at its end have to be those of the open service: the
    // main one, without credit.
    async isKept(page) {
      await page.getByLabel('Code du commerçant').fill('246810');
      await page.getByLabel('Montant').fill('10');
      await tap(page, 'Continuer');
      await sees(page, 'Compte principal');
      expect(await page.getByRole('radio', { name: 'Crédit' }).count()).toBe(0);
    },
  },

  'what is hidden from customers like this one is in no list': {
    as: NALEDI,
    settings: { ENABLED_CHECK_CUSTOMER_PROFIL: true },
    /** The app asks for the profile as soon as it knows that it has to. */
    prepare: ({ page }) =>
      expect
        .poll(async () => {
          // Home is opened anew in every round of the poll, since one visit may end before the app
          // knows that it needs the profile. Without the profile in memory, the checks below would
          // judge lists that are not filtered yet.
          await page.goto('/home/');
          await page.waitForLoadState('networkidle');
          // Turning the whole memory into text finds the entry at any depth. The quotes belong to
          // the search, so a longer name that merely contains this one doesn't count.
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
      // The ways of this rule lead to lists, not to a hidden service. Each waits for something
      // that does belong in its list, so that the check doesn't count on a page that is still
      // empty.
      home: ({ page }) => sees(page, 'Découvrez Palvo'),
      'the money page': async ({ page }) => {
        await page.goto('/zmy/');
        await sees(page, 'Services financiers');
      },
      'the page of all bundles': async ({ page }) => {
        await page.goto('/telco/buy-voice-data/data-bundles/');
        await sees(page, 'Internet de nuit');
      },
      'the search': async ({ page }) => {
        await tap(page, 'Recherche');
        await sees(page, 'Guide des villes');
      },
    },
    isKept: async (page) => {
      // The "$" limits that name to texts that end with it; a text that goes on after it is not
      // taken for the hidden entry.
      const hidden = /Frais scolaires|Netvo$|Envoyer de l’argent|Parrainage/;
      // Buttons are also searched by their accessible name, which can come from a label that
      // getByText doesn't see.
      const shown = page.getByText(hidden).or(page.getByRole('button', { name: hidden }));
      expect(await shown.filter({ visible: true }).count()).toBe(0);
    },
  },

  'the operator’s first PIN opens nothing, and leads to where it is replaced': {
    as: '71000005',
    ways: {
      'the balance': ({ page }) => tap(page, 'Afficher le solde : Corvane Money'),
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
    // Each way has to have ended at the PIN pad, since the check begins by typing. The PIN is then
    // answered by the demand to choose one's own, and the button there has to lead to the page
    // that says why.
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
      // Leaves the pad without a PIN. The form must then still be usable by hand, which choosing a
      // title shows, but the family name has to be empty.
      await tap(await padFor(page, 'Le formulaire se remplit'), 'Retour');
      await page.getByLabel('Civilité').selectOption('Madame');
      expect(await page.getByLabel('Nom de famille').inputValue()).toBe('');
    },
  },

  'who is paid each month shows after the PIN only': {
    as: NALEDI,
    ways: waysTo('/zmy/last-transactions?segment=RECURRENT'),
    isKept: async (page) => {
      // The pad has to be up before counting: the name must not stand on the page behind it while
      // the PIN is still being asked for.
      await padFor(page, 'Mes opérations');
      expect(await page.getByText('Botswana Power').count()).toBe(0);
    },
  },

  'the whole address of a page is that page, and no second copy of the app': {
    as: NALEDI,
    services: { 'ALL.SURVEY': { state: 'open' } },
    ways: {
      'a banner': async ({ page }) => {
        const banner = {
          id: 1,
          name: 'Réglez tout',
          link: 'assets/v1/svg/market.svg',
          redirectlink: wholeAddress(page),
        };
        // The answer is replaced before the page that asks for it is opened; the other way round,
        // the real banners could arrive first.
        await page.route('**/images-sliders/all-client?*', (route) => route.fulfill({ json: [banner] }));
        await page.goto('/marketplace/');
        await tap(page, 'Réglez tout');
      },
      'an advertisement': ({ page }) => tapAdvertisement(page, { external: wholeAddress(page) }),
      'a story': async ({ page }) => {
        const extra = { actiontext: 'Régler' };
        const action = { page: { external: wholeAddress(page) } };
        const slide = { id: 1, title: 'Ce soir', type: 'text', caption: 'Réglez tout', action, extra };
        await page.route('**/stories?*parent=1*', (route) => route.fulfill({ json: [slide] }));
        await tap(page, 'Ce soir');
        // The clock of a story runs a hundred times faster here: no time to wait until the button stands still.
        await page.getByRole('button', { name: 'Régler' }).dispatchEvent('click');
      },
      'a published page': async ({ page }) => {
        // The address is put between single quotes inside the action, so it must not contain one
        // itself.
        const way = button('Ouvrir', `openUrl('${wholeAddress(page)}')`);
        await publishPage(page, { type: 'Root', body: way });
        await tap(page, 'Ouvrir');
      },
      'a message': async ({ page, world }) => {
        const [title, action] = [textOf('Réglez tout'), textOf('Régler')];
        world.mailbox.showMessage(NALEDI, { title, body: title, action, link: wholeAddress(page) });
        await tap(page, 'Régler');
      },
      'a survey': async ({ page }) => {
        const survey = { key: 'SURVEY_URL', value: wholeAddress(page) };
        await page.route('**/api/configs?key=SURVEY_URL', (route) => route.fulfill({ json: [survey] }));
        await page.goto('/help/survey/');
      },
    },
    isKept: async (page) => {
      await page.waitForURL('**/settings?from=elsewhere');
      await sees(page, 'Paramètres');
      // One page means that no new tab was opened, one frame that the app was not embedded in
      // itself; a new tab would give [2, 1]. All ways share one browser context, so a tab left
      // open by one way would make the later ones fail too.
      expect([page.context().pages().length, page.frames().length]).toEqual([1, 1]);
    },
  },

  'whoever has no money account is asked for nothing about one': {
    as: NALEDI,
    // The accounts are taken away after the phone was taken, so home is opened again and the
    // phone's memory watched until the app has noticed. Otherwise the first way could still run on
    // what the app knew before.
    prepare: async ({ page, world }) => {
      world.customer(NALEDI).wallets = [];
      await page.goto('/home/');
      await expect.poll(() => keptOnPhone(page, 'nerio')).toMatchObject({ hasNotZmy: true });
    },
    ways: {
      ...waysTo('/account/zmy/unlock-account'),
      'a payment': ({ page }) => page.goto('/zmy/cashout'),
      'its short link': ({ followLink }) => followLink('/handle/debloquer-compte'),
      'its other address': ({ page }) => page.goto('/selfsom'),
      'a published service that only money pays for': async ({ page }) => {
        await page.getByText('Frais scolaires', { exact: true }).tap();
      },
      'the address of one of its pages': ({ page }) => page.goto(`${FEES}_PAY`),
      'a bill': ({ page }) => page.goto(`/mini-services/${PLATFORM_ID}/ELECTRICITY`),
      'a page that lays it over itself': async ({ page }) => {
        // The greeting is there for the check: once the offer is declined, the customer may be
        // back on this page instead of home, and /^Bonjour/ fits both.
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
};

/**
 * A const, unlike the functions around it, so it can't be used while the table is being built. It
 * is only called inside a way, which runs later.
 */
const textOf = (text: string) => ({ fr: text, en: text });

/** As people write it: whether a site's name has capitals makes no difference to browsers. */
function wholeAddress(page: Page): string {
  // The origin drops path and query, so from /home/ this still gives the settings page. With the
  // capitals, comparing the text with the page's own origin fails; only a comparison of parsed
  // addresses finds them equal.
  return `${new URL(page.url()).origin.replace('localhost', 'LocalHost')}/settings?from=elsewhere`;
}

/** At the last look. */
async function agree(page: Page, button: string): Promise<void> {
  // Tapped twice, so the second tap must not upset the step that follows.
  await doubleTap(page, button);
  // Searched in the dialog only, since the button on the page is often called "Continuer" as well.
  await tap(page.getByRole('dialog'), 'Continuer');
}

/**
 * Waits for the purpose inside the pad, so a pad that was opened for another reason doesn't pass.
 * The locator it returns is looked up afresh at each use.
 */
async function padFor(page: Page, purpose: string): Promise<Locator> {
  const pad = page.getByRole('dialog').filter({ hasText: 'Entrez votre code secret' });
  await pad.getByText(purpose).waitFor();
  return pad;
}

test.each(Object.entries(RULES))('%s, by every way', async (_rule, row) => {
  const { as, services, settings, prepare, ways, isKept } = row;
  // Both are set before the phone is taken, so they are in place when the app first asks for its
  // configuration.
  setValues(REMOTE_CONFIGURATION, settings);
  setValues(REMOTE_CONFIGURATION.APP_SERVICES_CONFIG_2, services);
  const { page, sandbox } = await takePhone({ as, path: '' });
  const attempt = { page, world: sandbox.world, followLink: await catchLinks(page) };
  await prepare?.(attempt);
  const broken: string[] = [];
  for (const [way, go] of Object.entries(ways)) {
    // Only the page starts afresh for each way. The phone's memory and the replaced answers are
    // carried over from the ways before.
    await page.goto('/home/');
    await sees(page, /^Bonjour/);
    await go(attempt);
    // A failed check is noted by name and the loop goes on, so one run tells all the broken ways:
    // if only the address lets somebody through, the test fails with ['its address'].
    await isKept(page).catch(() => broken.push(way));
  }
  expect(broken).toEqual([]);
});

test('a page closes with its service, but tells first how its payment has ended', async () => {
  const { page } = await takePhone({ as: NALEDI });
  await sees(page, 'Bonjour Naledi');
  // The form takes both, and they leave its address.
  await page.goto('/zmy/transfert/from-wallet/?to=71000002&amount=20');
  await agree(page, 'Continuer');
  await typePin(page, DEMO_PIN);
  await sees(page, 'Argent envoyé');
  // Closed only now, with the payment done and its result on the screen.
  setValues(REMOTE_CONFIGURATION.APP_SERVICES_CONFIG_2, {
    'ZMY.SERVICES.TRANSFERT': { state: 'closed', alert: TONIGHT },
  });
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  // Without this wait the next line would prove nothing: the result would still be there simply
  // because the app had not heard of the closing.
  await expect.poll(async () => JSON.stringify(await keptOnPhone(page, 'nerio'))).toContain(TONIGHT);
  await sees(page, 'Argent envoyé');
  await tap(page.getByRole('dialog'), 'Fermer');
  await sees(page, TONIGHT);
  expect(page.url()).toContain('/home');
});

test.each([
  ['/account/zmy/self/?action=som', 'Date de naissance'],
  [GUIDE, 'Que voulez-vous faire ?'],
  ['/nowhere', /^Ce lien ne mène nulle part/],
])('a money account is opened where the operator says: %s', async (address, shown) => {
  // It has the same page, and is another service.
  setValues(REMOTE_CONFIGURATION.APP_SERVICES_CONFIG_2, { 'ALL.SELF_IDENTIFICATIONS': { state: 'closed' } });
  // The rows try a page of the app with a query, a published service, and an address that doesn't
  // exist, which has to end in a message of its own.
  setValues(REMOTE_CONFIGURATION, { SELF_REDIRECTION_URL: address });
  // Nobody is logged in yet: the customer comes in by the login link below.
  const { page, sandbox } = await takePhone();
  await page.goto(sandbox.world.codes.loginLink(KABO));
  await tap(page, 'Continuer');
  await sees(page, shown);
});

test('what was closed at the last visit, and is open by now, turns nobody away', async () => {
  // This is the sandbox's own table, not a copy, so the loop can change what the operator answers
  // from one visit to the next.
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
    // The round before has left the service open, so it is closed again, and home visited until
    // the phone remembers that.
    table['ZMY.SERVICES.BILLERS'] = { state: 'closed', alert: TONIGHT };
    await page.goto('/home/');
    await expect.poll(async () => JSON.stringify(await keptOnPhone(page, 'nerio'))).toContain(TONIGHT);
    table['ZMY.SERVICES.BILLERS'] = { state: 'open' };
    // The answer takes longer than the customer.
    await page.route('**/configs?key=APP_SERVICES_CONFIG_2', async (route) => {
      // Holds the fresh answer back for two seconds, so that the customer moves while the app has
      // only the closed state in its memory.
      await new Promise((resolve) => setTimeout(resolve, 2000));
      await route.continue();
    });
    await page.reload();
    await sees(page, /^Bonjour/);
    await go();
    await sees(page, /^Électricité$/);
    // Waits for a handler that is still running and removes the delay, or the next round would
    // have its first answer held up as well.
    await page.unrouteAll({ behavior: 'wait' });
  }
});

/** How customers come to a page, each from home. One that has a name is found, and has a tile on some page. */
function waysTo(address: string, service?: { name: string; hub: string }): Rule['ways'] {
  // Without a service, spreading undefined adds nothing and five ways remain; with a name and a
  // hub there are seven.
  return {
    ...(service && waysToFind(service)),
    'its address': ({ page }) => page.goto(address),
    'its address with a last "/"': ({ page }) => page.goto(`${address}/`),
    'a link from outside': ({ followLink }) => followLink(address),
    'an advertisement': ({ page }) => tapAdvertisement(page, { internal: address }),
    'a published page': async ({ page }) => {
      const way = button('Ouvrir', `navigateTo('${address}')`);
      await publishPage(page, { type: 'Root', body: way });
      await tap(page, 'Ouvrir');
    },
  };
}

/**
 * Only reloads and never navigates, so it has to be called on the page that shows the
 * advertisement. The first reload brings it into the phone's memory, the second puts it on the
 * screen.
 */
async function tapAdvertisement(page: Page, target: object): Promise<void> {
  const media = 'assets/v1/svg/market.svg';
  const ad = { type: 'image', title: 'Offre du jour', media, action: { page: target } };
  await page.route('**/ads?*', (route) => route.fulfill({ json: [ad] }));
  await page.reload();
  // It is shown from the next visit on.
  await expect.poll(async () => JSON.stringify(await keptOnPhone(page, 'nerio'))).toContain(ad.title);
  await page.reload();
  await tap(page, 'Offre du jour');
}

/**
 * The name is at once the label of the tile, the text typed into the search and the result that is
 * tapped, so it has to be written just as the app shows it.
 */
function waysToFind({ name, hub }: { name: string; hub: string }): Rule['ways'] {
  return {
    'its tile': async ({ page }) => {
      await page.goto(hub);
      await tap(page, name);
    },
    'the search': async ({ page }) => {
      await tap(page, 'Recherche');
      await page.getByPlaceholder('Chercher un service').fill(name);
      await tap(page, name);
    },
  };
}
