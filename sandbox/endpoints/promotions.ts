/*
 * Picks the advertisements for a place in the app, draws their banners and sells the plans that
 * some of them carry. A plan's code goes out with the ad as ipp and comes back to place-plan,
 * which takes price and contents from PLANS. A code used in ADS therefore needs its entry there.
 */
import { Hono } from 'hono';
import { type ApiEnv, languageOf } from '../calls/guards';
import { takePayment } from '../calls/takePayment';
import { AIRTIME, outside } from '../world/Ledger';
import type { World } from '../world/World';
import { NO_SUCH_OFFER } from './purchases';

/** Bundles that only advertisements sell, by their purchase codes. The airtime pays. */
const PLANS: Readonly<Record<string, { price: number; data: number; days: number }>> = {
  'WKND-1024': { price: 5, data: 1024, days: 2 },
};

/**
 * An ad has either a plan or a page, and the mere presence of the plan key tells which. The order
 * here is also the order shown, since weight is the position among the ads that remain after
 * filtering.
 */
const ADS = [
  {
    places: ['TELCO_BOTTOM'],
    plan: 'WKND-1024',
    fr: ['Week-end malin', '1 Go pour 5 P, jusqu’à dimanche'],
    en: ['Smart weekend', '1 GB for P5, until Sunday'],
    colours: ['#0f5c74', '#2d9fb8'],
  },
  {
    places: ['HOME_SLIDES', 'TELCO_BOTTOM'],
    page: '/telco/buy-voice-data/data-bundles/data-night',
    fr: ['Nuit connectée', '5 Go de minuit à 6 h pour 10 P'],
    en: ['Night owl', '5 GB from midnight to 6 for P10'],
    colours: ['#20264d', '#4a4fa3'],
  },
  {
    places: ['HOME_SLIDES', 'ZMY_BOTTOM', 'TELCO_SLIDES'],
    page: '/sponsoring/',
    fr: ['Invitez, gagnez', '20 P pour chaque ami qui rejoint Yondo'],
    en: ['Invite and earn', 'P20 for each friend who joins Yondo'],
    colours: ['#1d6b4a', '#39a373'],
  },
  {
    places: ['HOME_SLIDES', 'ZMY_SLIDES'],
    page: '/zmy/qrcode-payment/?autoscan=true',
    fr: ['Payez sans monnaie', 'Scannez le code du commerçant'],
    en: ['No change needed', 'Scan the merchant’s code and pay'],
    colours: ['#c24e00', '#ff8a3d'],
  },
  {
    places: ['HOME_SLIDES'],
    page: '/corner-tv/',
    fr: ['La télé en poche', 'Musique, infos et sport en direct'],
    en: ['TV in your pocket', 'Music, news and sport, live'],
    colours: ['#7a2e6b', '#c05fa8'],
  },
  {
    places: ['ZMY_BOTTOM', 'ZMY_SLIDES'],
    page: '/zmy/tarifs/',
    fr: ['Frais réduits', 'Envoyez jusqu’à 100 P pour 1 P'],
    en: ['Lower fees', 'Send up to P100 for P1'],
    colours: ['#7a2e6b', '#c05fa8'],
  },
] as const;

const DISCOVER = { fr: 'Découvrir', en: 'Discover' };
const BUY = { fr: 'Acheter', en: 'Buy' };

const PROFITS = [
  { key: 'TELCO.SERVICES.PASS.NETVO', label: 'Netvo', image: 'assets/v1/svg/baobab.svg' },
  { key: 'TELCO.SERVICES.PASS.PALVO', label: 'Palvo', image: 'assets/v1/svg/market.svg' },
];

/** What the operator recommends on the pages of the app. */
export function promotions(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();

  router.get('/ads', (c) => {
    const place = c.req.query('tag');
    const { msisdn } = c.get('session').customer;
    const mayBuy = world.isCorvaneLine(msisdn);
    // Lines that can't buy still see the ads that open a page. Without a tag no place matches, and
    // the list is empty.
    const ads = ADS.filter((ad) => ad.places.some((each) => each === place) && (mayBuy || !('plan' in ad)));
    return c.json(
      ads.map((ad, index) => {
        const [title, line] = ad[languageOf(c)];
        const isPlan = 'plan' in ad;
        // The width also sets how much text fits on a line: 366 / 9 allows 40 characters, 280 / 9
        // allows 31.
        const width = place?.endsWith('_SLIDES') ? 366 : 280;
        return {
          id: index + 1,
          weight: index,
          type: 'image',
          title,
          description: line,
          media: banner([title, ...wrap(line, width / 9)], ad.colours, width),
          action: isPlan ? { ipp: ad.plan } : { page: { internal: ad.page } },
          extra: {
            actiontext: (isPlan ? BUY : DISCOVER)[languageOf(c)],
            to: isPlan ? msisdn : undefined,
          },
        };
      }),
    );
  });

  router.post('/place-plan', async (c) => {
    const { msisdn, ipp, tierce } = await c.req.json();
    const receiver = world.line(msisdn);
    // The request only names the plan; its price comes from the table.
    const plan = PLANS[ipp];
    if (!plan) throw NO_SUCH_OFFER;
    return takePayment(c, world, {
      service: 'BUNDLE',
      payer: tierce,
      from: AIRTIME,
      to: outside('Corvane'),
      amount: plan.price,
      booked: () => {
        world.allowances.give(receiver, { data: plan.data }, plan.days);
        return { message: 'OK' };
      },
    });
  });

  router.get('/configs/home-profits', (c) =>
    c.json(PROFITS.map((profit) => ({ ...profit, accessText: 'HOME_PROFIT.DISCOVER' }))),
  );

  return router;
}

/**
 * Draws the ad as an SVG and returns it as a data URL, so no image has to be served. The lines sit
 * at 82, 102 and 122 of a height of 140; a fourth, at 142, would fall below the edge. Texts go in
 * unescaped, so they must not contain an ampersand or an opening angle bracket.
 */
function banner(
  [title, ...lines]: readonly string[],
  [from, to]: readonly [string, string],
  width: number,
): string {
  const left = width / 11;
  const text = `x="${left}" fill="#fff" font-family="system-ui, Roboto, sans-serif"`;
  const drawing = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} 140">
    <linearGradient id="ground" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>
    <path fill="url(#ground)" d="M0 0h${width}v140H0z"/>
    <g fill="#fff" opacity=".12"><circle cx="${width - 48}" cy="34" r="58"/><circle cx="${width - 14}" cy="122" r="40"/></g>
    <text y="58" font-size="24" font-weight="700" ${text}>${title}</text>
    ${lines.map((line, index) => `<text y="${82 + 20 * index}" font-size="14" ${text}>${line}</text>`).join('')}
  </svg>`;
  // The encoding is needed for the # in the colours and in url(#ground), which would otherwise
  // start the URL's fragment.
  return `data:image/svg+xml,${encodeURIComponent(drawing)}`;
}

/**
 * Takes as many characters as fit, then backs up to the last place followed by a space or the end,
 * so that words stay whole. With a length of 13, “1 GB for P5, until Sunday” becomes “1 GB for
 * P5,” and “until Sunday”. The length has to fit the longest word, or the beginning of that word
 * is skipped.
 */
function wrap(text: string, length: number): string[] {
  // A later match starts with the space it broke at, which trim removes; match gives null for an
  // empty text, hence the empty list.
  return text.match(new RegExp(`.{1,${Math.floor(length)}}(?=\\s|$)`, 'g'))?.map((line) => line.trim()) ?? [];
}
