/*
 * Sells subscriptions to digital services and manages them afterwards. The offer page and the
 * purchase both go through serviceOf and passesOf, so they agree on ids and prices. A purchase is
 * stored on the marketplace visitor of the session's customer, and only from the booked callback
 * of takePayment; the routes for status, listing, access and ending a subscription all work on
 * that stored list.
 */
import { type Context, Hono } from 'hono';
import { parseKeyValueList } from '../../src/core/values/parseKeyValueList';
import { type ApiEnv, languageOf } from '../calls/guards';
import { takePayment } from '../calls/takePayment';
import { productAnswer } from '../marketplace/answers';
import { findProduct, type Subscription } from '../marketplace/Marketplace';
import type { Product } from '../marketplace/products';
import type { DigitalService, Frequency } from '../marketplace/Shelf';
import { AIRTIME, MAIN_WALLET, outside } from '../world/Ledger';
import { Refusal } from '../world/Refusal';
import type { World } from '../world/World';
import { NO_SUCH_PRODUCT, PRICE_CHANGED } from './shop';

/** Music, lessons and the like: what they cost, who has subscribed, and how they are reached. */
export function digitalServices(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>().basePath('/market');
  const visitor = (c: Context<ApiEnv>) => world.marketplace.visitor(c.get('session').customer.msisdn);
  // The status isn't stored. It follows from the clock, so PENDING turns into ENABLED by itself
  // once the start is reached.
  const statusOf = ({ startsAt }: Subscription) => (startsAt > world.now() ? 'PENDING' : 'ENABLED');

  router.get('/offerSva/product-offer/:id', (c) => {
    const { product, service } = serviceOf(c.req.param('id'));
    const { id, name, description, category, image } = productAnswer(product, languageOf(c));
    // A promotion is recognised by being defined, not by its size, so a promotional price of 0
    // still counts as one.
    return c.json({
      offerSva: {
        id,
        name,
        description,
        category: category.label,
        image,
        link: service.link ?? null,
        paymentMethodAllowed: service.wallets.join('|'),
      },
      offerPassSva: passesOf(product, service).map(({ price, promo, ...pass }) => ({
        ...pass,
        name,
        amount: String(price),
        promo: promo !== undefined,
        promoPrice: promo === undefined ? null : String(promo),
        extra: '',
      })),
    });
  });

  // The app knows an offer by the id of its product.
  router.get('/sva/checkSubscription/:offer', (c) => {
    // The first match decides if there are several. Without one, the answer is id 0 and a null
    // status.
    const own = visitor(c).subscriptions.find(({ product }) => String(product.id) === c.req.param('offer'));
    return c.json(own ? { id: own.id, status: statusOf(own) } : { id: 0, status: null });
  });

  router.post('/sva/subscribeSva', async (c) => {
    const { msisdn, offerId, idproduct, codeZmy, extra } = await c.req.json();
    const { product, service } = serviceOf(offerId);
    // Pass ids are numbers and the comparison is strict, so idproduct has to be a number here.
    const pass = passesOf(product, service).find(({ id }) => id === idproduct);
    // Whether codeZmy was sent decides who pays: with it the main wallet, and it serves as the
    // PIN; without it airtime. The service must list that wallet.
    const wallet = codeZmy ? 'ZMY' : 'TELCO';
    if (!pass || !service.wallets.includes(wallet)) throw NO_SUCH_PASS;
    // With a price of 100 and a promo of 80, the amount is 80.
    const amount = pass.promo ?? pass.price;
    // The amount that the request carries in extra must equal the current price. Otherwise the
    // purchase stops before any payment.
    if (Number(parseKeyValueList(extra).amount) !== amount) throw PRICE_CHANGED;
    return takePayment(c, world, {
      service: 'SVA',
      payer: msisdn,
      from: codeZmy ? MAIN_WALLET : AIRTIME,
      to: outside(product.category.seller),
      amount,
      pin: codeZmy,
      // Ten minutes of delay put the start 600,000 ms after now; without a delay it starts at
      // once. The transaction id is answered only for payments with codeZmy.
      booked: ({ id: txnid }) => {
        const startsAt = world.now() + (service.startsAfterMinutes ?? 0) * 60_000;
        visitor(c).subscriptions.push({ id: world.marketplace.newId(), product, passId: pass.id, startsAt });
        return { responseStatus: 'OK', message: 'OK', txnid: codeZmy ? txnid : null };
      },
    });
  });

  router.get('/sva/mySubscriptions', (c) =>
    c.json(
      visitor(c).subscriptions.map(({ id, product, passId }) => {
        const { name, image, category } = productAnswer(product, languageOf(c));
        // Subscriptions made above have passed serviceOf, so their product has a service.
        // instantBilling looks at all passes of that service, not at the one bought: a single
        // ONETIME entry makes it false.
        const { passes } = product.article.service!;
        return {
          id,
          productId: product.id,
          offerId: product.id,
          passId,
          productName: name,
          productImage: image,
          category: category.label,
          instantBilling: !('ONETIME' in passes),
          extraData: '{}',
        };
      }),
    ),
  );

  router.get('/sva/access/:id', (c) => {
    const own = visitor(c).subscriptions.find(({ id }) => String(id) === c.req.param('id'));
    if (!own) return c.json({ responseStatus: 'KO', data: null });
    const { link } = own.product.article.service!;
    // Subscription 12 to product 34 gives YONDO-1234. It is used only where the service has no
    // link of its own.
    const code = `YONDO-${own.id}${own.product.id}`;
    const data = link
      ? { type: 'link', access: link }
      : { type: 'code', access: `Code: ${code}, Lien: ${PARTNER}` };
    return c.json({ responseStatus: 'OK', data });
  });

  router.post('/sva/unsubscribeSva', async (c) => {
    const { idproduct } = await c.req.json();
    const own = visitor(c);
    // Here idproduct is the id of a product, as text, unlike the pass id in subscribeSva. All
    // subscriptions to that product go at once.
    const left = own.subscriptions.filter(({ product }) => String(product.id) !== idproduct);
    // A shorter list means that something was removed; otherwise there was nothing to end.
    const responseStatus = left.length < own.subscriptions.length ? 'OK' : 'KO';
    own.subscriptions = left;
    return c.json({ responseStatus });
  });

  return router;
}

const PARTNER = 'https://partner.example/yondo';

/**
 * One way to pay for a service. Where promo is present, it is charged instead of price.
 */
interface Pass {
  id: number;
  frequency: Frequency;
  price: number;
  promo?: number;
}

/**
 * Ids come from the position in passes: product 12 has 120, 121 and so on. Reordering the passes
 * therefore changes their ids, and an eleventh would get 130, the first id of product 13. A plain
 * number is taken as the price, while an object brings its own price and promo.
 */
function passesOf(product: Product, { passes }: DigitalService): Pass[] {
  return Object.entries(passes).map(([frequency, cost], index) => ({
    id: product.id * 10 + index,
    frequency: frequency as Frequency,
    ...(typeof cost === 'number' ? { price: cost } : cost),
  }));
}

/**
 * Unknown products and products without a service are refused alike, so callers can use both parts
 * without checking.
 */
function serviceOf(id: unknown): { product: Product; service: DigitalService } {
  const product = findProduct(id);
  const service = product?.article.service;
  if (!product || !service) throw NO_SUCH_PRODUCT;
  return { product, service };
}

const NO_SUCH_PASS = new Refusal('NO_SUCH_PASS', {
  fr: 'Cet abonnement ne peut pas être payé ainsi.',
  en: 'This subscription can’t be paid like that.',
});
