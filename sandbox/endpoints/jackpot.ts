/*
 * Lets a customer play game codes on a wheel whose stop is stored with the code, as an index into
 * GIFTS. The check route shows that index with the wheel; the consume route gives the gift found
 * there and then drops the code, so that it plays once. Airtime moves through the ledger, data
 * through the allowances.
 */
import { type Context, Hono } from 'hono';
import { type ApiEnv, languageOf } from '../calls/guards';
import type { GameCode } from '../world/customers';
import { AIRTIME, outside } from '../world/Ledger';
import { Refusal, type Texts } from '../world/Refusal';
import type { World } from '../world/World';

interface Gift extends Texts {
  color: string;
  airtime?: number;
  /** In MB. */
  data?: number;
}

/**
 * Positions matter: codes already handed out point into this list, so moving an entry changes what
 * they win. Index 3, for example, is 1 GB.
 */
const GIFTS: readonly Gift[] = [
  { fr: '5 P de crédit', en: 'P5 of airtime', airtime: 5, color: '#ff8822' },
  { fr: '500 Mo', en: '500 MB', data: 500, color: '#1668a8' },
  { fr: '20 P de crédit', en: 'P20 of airtime', airtime: 20, color: '#ffcb3d' },
  // With its opacity in front, as some back ends write colours.
  { fr: '1 Go', en: '1 GB', data: 1024, color: '#ff2e8b63' },
  { fr: '10 P de crédit', en: 'P10 of airtime', airtime: 10, color: '#f3efe6' },
  { fr: '200 Mo', en: '200 MB', data: 200, color: '#b4568f' },
  { fr: '50 P de crédit', en: 'P50 of airtime', airtime: 50, color: '#6cc5d9' },
  { fr: '2 Go', en: '2 GB', data: 2048, color: '#5b4aa3' },
];

const DAYS = 7;

/** The weekend's wheel of fortune. Where it stops for a code is settled when the code is handed out. */
export function jackpot(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();

  const findCode = (c: Context<ApiEnv>): GameCode => {
    // Only the stored token loses its dashes, so the path has to carry the code without them:
    // AB-12 is found as AB12.
    const code = c
      .get('session')
      .customer.gameCodes?.find(({ token }) => plain(token) === c.req.param('code'));
    if (!code) throw NO_SUCH_CODE;
    return code;
  };

  router.get('/jackpot/available', (c) => c.json({ message: 'AVAILABLE' }));
  router.get('/jackpot/codes', (c) => {
    // Counted from the moment of asking, so it moves on with each request.
    const validTill = new Date(world.now() + 2 * 24 * 60 * 60_000).toISOString();
    const validity = { fr: 'Bientôt fini', en: 'Ends soon' }[languageOf(c)];
    const codes = c.get('session').customer.gameCodes ?? [];
    return c.json(codes.map(({ token, gift }) => ({ token, targetGiftIndex: gift, validity, validTill })));
  });
  router.get('/jackpot/data', (c) => c.json(wheelFor(languageOf(c))));
  router.get('/jackpot/:code/check', (c) =>
    c.json({ jackPotData: wheelFor(languageOf(c)), targetGiftIndex: findCode(c).gift }),
  );

  router.post('/jackpot/:code/consume', (c) => {
    const played = findCode(c);
    const { customer } = c.get('session');
    const { airtime: amount, data } = GIFTS[played.gift]!;
    const to = { msisdn: customer.msisdn, wallet: AIRTIME };
    if (amount) world.ledger.transfer({ service: 'JACKPOT', from: outside('Corvane'), to, amount });
    if (data) world.allowances.give(customer.msisdn, { data }, DAYS);
    // Comes last, so that an error while giving the prize leaves the code to be played again.
    customer.gameCodes = customer.gameCodes?.filter((code) => code !== played);
    return c.json({ message: 'OK' });
  });

  return router;
}

function plain(token: string): string {
  return token.replaceAll('-', '');
}

function wheelFor(language: keyof Texts) {
  // fr and en are taken out here so that gift keeps nothing but its airtime or data.
  const gifts = GIFTS.map(({ color, fr, en, ...gift }, index) => ({
    color,
    gift,
    text: { fr, en }[language],
    giftCode: `GIFT_${index}`,
    messages: {
      fr: { win: `Bravo ! Vous avez gagné : ${fr}.`, how: 'Votre cadeau est déjà sur votre ligne.' },
      en: { win: `Well done! You’ve won ${en}.`, how: 'Your prize is already on your line.' },
    },
  }));
  // The gifts travel as a JSON string inside the JSON answer, so the reader has to parse twice.
  return { code: 'WEEKEND', data: JSON.stringify(gifts) };
}

const NO_SUCH_CODE = new Refusal('UNKNOWN_CODE', {
  fr: 'Ce code n’existe pas ou a déjà été joué.',
  en: 'There is no such code, or it has been played already.',
});
