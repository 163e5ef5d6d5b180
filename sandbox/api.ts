import { type Context, Hono } from 'hono';
import {
  type ApiEnv,
  languageOf,
  onceEach,
  onlyFromTheApp,
  onlySignedIn,
  renewToken,
  tellTime,
} from './calls/guards';
import { accountCare } from './endpoints/accountCare';
import { agencies } from './endpoints/agencies';
import { agents } from './endpoints/agents';
import { assistant } from './endpoints/assistant';
import { autoDebit } from './endpoints/autoDebit';
import { banks } from './endpoints/banks';
import { bonuses } from './endpoints/bonuses';
import { bot } from './endpoints/bot';
import { boxes } from './endpoints/boxes';
import { cards } from './endpoints/cards';
import { cart } from './endpoints/cart';
import { configs } from './endpoints/configs';
import { consumption } from './endpoints/consumption';
import { deliveries } from './endpoints/deliveries';
import { deliveryBooks } from './endpoints/deliveryBooks';
import { devTools } from './endpoints/devTools';
import { digitalServices } from './endpoints/digitalServices';
import { documents } from './endpoints/documents';
import { eventTickets } from './endpoints/eventTickets';
import { favorites } from './endpoints/favorites';
import { help } from './endpoints/help';
import { history } from './endpoints/history';
import { identity } from './endpoints/identity';
import { interWallet } from './endpoints/interWallet';
import { jackpot } from './endpoints/jackpot';
import { lines } from './endpoints/lines';
import { loans } from './endpoints/loans';
import { login } from './endpoints/login';
import { loyalty } from './endpoints/loyalty';
import { offers } from './endpoints/offers';
import { orders } from './endpoints/orders';
import { profile } from './endpoints/profile';
import { promotions } from './endpoints/promotions';
import { purchases } from './endpoints/purchases';
import { pushKeys } from './endpoints/pushKeys';
import { registration } from './endpoints/registration';
import { session } from './endpoints/session';
import { shop } from './endpoints/shop';
import { shopPayments } from './endpoints/shopPayments';
import { sponsoring } from './endpoints/sponsoring';
import { sports } from './endpoints/sports';
import { stories } from './endpoints/stories';
import { tariffs } from './endpoints/tariffs';
import { television } from './endpoints/television';
import { tracking } from './endpoints/tracking';
import { transfers } from './endpoints/transfers';
import { uploads } from './endpoints/uploads';
import { usages } from './endpoints/usages';
import { versions } from './endpoints/versions';
import { wallets } from './endpoints/wallets';
import { withdrawals } from './endpoints/withdrawals';
import { Refusal } from './world/Refusal';
import type { World } from './world/World';

/** One file a family of endpoints. Add yours to the row of those who may call it. */
const FOR_EVERYONE = [configs, login, tracking, versions];
const FOR_CUSTOMERS = [
  session,
  profile,
  wallets,
  accountCare,
  devTools,
  favorites,
  sponsoring,
  documents,
  consumption,
  boxes,
  offers,
  purchases,
  loans,
  history,
  autoDebit,
  tariffs,
  withdrawals,
  shopPayments,
  agents,
  transfers,
  interWallet,
  bonuses,
  banks,
  cards,
  lines,
  promotions,
  stories,
  loyalty,
  jackpot,
  usages,
  registration,
  uploads,
  identity,
  agencies,
  help,
  bot,
  pushKeys,
  shop,
  cart,
  orders,
  deliveryBooks,
  deliveries,
  eventTickets,
  television,
  sports,
  assistant,
  digitalServices,
];

export function api(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();
  router.use(tellTime(world), onlyFromTheApp(world));
  for (const family of FOR_EVERYONE) router.route('/', family(world));
  router.use(renewToken(world), onceEach(world), onlySignedIn(world));
  for (const family of FOR_CUSTOMERS) router.route('/', family(world));
  router.notFound((c) => refuse(c, NO_SUCH_SERVICE));
  router.onError((error, c) => {
    if (error instanceof Refusal) return refuse(c, error);
    console.error(`${c.req.method} ${c.req.path}`, error);
    // A code would say that nothing has been done, and by now nobody knows.
    return c.json({ message: BROKEN[languageOf(c)], status: 500 }, 500);
  });
  return router;
}

function refuse(c: Context, refusal: Refusal): Response {
  return c.json({ message: refusal.textIn(languageOf(c)), status: refusal.status }, refusal.status);
}

const NO_SUCH_SERVICE = new Refusal(
  'NOT_FOUND',
  { fr: 'Ce service n’existe pas.', en: 'There is no such service.' },
  404,
);
const BROKEN = { fr: 'Le service n’a pas pu répondre.', en: 'The service could not answer.' };
