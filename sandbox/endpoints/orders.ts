/*
 * Turns a visitor's cart into a paid order, lists the orders and cancels single lines of them.
 * Ordering checks the stock, adds the delivery fee and goes through takePayment, whose booked
 * callback writes the order, lowers the stock and empties the cart. Orders keep their date rather
 * than a status: statusOf works one out for each request from the order, the line and the current
 * time.
 */
import { type Context, Hono } from 'hono';
import { type ApiEnv, languageOf } from '../calls/guards';
import { takePayment } from '../calls/takePayment';
import { orderedAnswer } from '../marketplace/answers';
import { deliveryFee, TOO_FAR } from '../marketplace/deliveryFee';
import type { CartLine } from '../marketplace/Marketplace';
import { salePrice } from '../marketplace/products';
import { ORDER_STATES, statusOf } from '../marketplace/ShopOrder';
import { outside } from '../world/Ledger';
import { Refusal } from '../world/Refusal';
import type { World } from '../world/World';

/**
 * Both ends of the shop's money: orders pay into this purse and refunds come out of it.
 */
const SHOP = outside('Boutique Yondo');
const FIRST_NUMBER = 240_200;

/** Where customers fetch their orders. */
const COLLECT_POINTS = [
  ['Corvane Main Mall', 'South-East', 'Gaborone', 'Plot 1278, Main Mall', '395 8000'],
  ['Corvane Game City', 'South-East', 'Gaborone', 'Game City, Gate 3', '395 8020'],
  ['Corvane Francistown', 'North-East', 'Francistown', 'Blue Jacket Street 42', '241 5000'],
  ['Corvane Maun', 'North-West', 'Maun', 'Old Mall, Tsheko Road', '686 0150'],
] as const;

/** What becomes of a full cart. */
export function orders(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>().basePath('/market');
  const visitor = (c: Context<ApiEnv>) => world.marketplace.visitor(c.get('session').customer.msisdn);

  router.get('/orders/allCollectPoint', (c) =>
    c.json(
      COLLECT_POINTS.map(([name, region, ville, adresse, tel], index) => ({
        id: index + 1,
        name,
        region,
        ville,
        adresse,
        tel,
        bp: null,
      })),
    ),
  );

  router.post('/card/calculate-fees', async (c) => {
    const { lat, lng } = await c.req.json();
    try {
      // A throw from deliveryFee becomes a KO answer here, while in doCommande it ends the
      // request.
      return c.json({ responseStatus: 'OK', data: { totalDeliveryAmount: deliveryFee(lat, lng) } });
    } catch {
      return c.json({ responseStatus: 'KO', message: TOO_FAR.texts[languageOf(c)] });
    }
  });

  router.post('/client-card/doCommande', async (c) => {
    const order = await c.req.json();
    const own = visitor(c);
    const { stock } = world.marketplace;
    // A product without a stock entry counts as 0, so even one of it is missing. Checked before
    // paying, so that no money moves for goods that aren't there.
    const isMissing = own.cart.some(({ product, quantity }) => (stock.get(product) ?? 0) < quantity);
    if (!own.cart.length || isMissing) {
      const reason = { responseStatus: 'KO', message: SOLD_OUT[languageOf(c)] };
      // The refusal sits inside the body string, with an outer statusCode of OK, so callers have
      // to parse the body to learn how it went.
      return c.json({ statusCode: 'OK', body: JSON.stringify(reason) });
    }
    const fee = deliveryFee(order.latitude, order.longitude);
    // Worked out from the cart at today's sale prices; no total is read from the request.
    const total = own.cart.reduce((sum, line) => sum + priceOf(line), 0);
    return takePayment(c, world, {
      service: 'SHOP',
      payer: order.msisdnPaiement,
      from: order.walletCode,
      to: SHOP,
      amount: total + fee,
      pin: order.yyy,
      // Receives the booked movement, so a payment refused before that leaves cart, stock and
      // orders as they were.
      booked: ({ id: txnid, from }) => {
        const id = world.marketplace.newId();
        const number = String(FIRST_NUMBER + id);
        // Newest first. Each line keeps its full price, quantity included, so that totals and
        // refunds don't follow later price changes: 3 at 40 are kept as 120.
        own.orders.unshift({
          id,
          number,
          date: world.now(),
          customer: order.msisdnClient,
          contact: order.msisdnLivraison,
          address: order.adresseLivraison,
          latitude: order.latitude,
          longitude: order.longitude,
          fee,
          paidFrom: from,
          lines: own.cart.map((line, index) => ({
            number: `${number}-${index + 1}`,
            product: line.product,
            quantity: line.quantity,
            price: priceOf(line),
          })),
        });
        for (const { product, quantity } of own.cart) stock.set(product, stock.get(product)! - quantity);
        // Only now, since the order's lines and the stock are both worked out from the cart.
        own.cart = [];
        return { statusCode: 'OK', body: JSON.stringify({ responseStatus: 'OK', message: 'OK' }), txnid };
      },
    });
  });

  // The total starts from the fee: 15 for delivery with lines of 120 and 30 gives 165. The order's
  // own status is that of its first line.
  router.get('/orders/byClient', (c) =>
    c.json(
      visitor(c).orders.map((order) => ({
        id: order.id,
        orderNumber: order.number,
        totalAmount: String(order.lines.reduce((sum, { price }) => sum + price, order.fee)),
        status: statusOf(order, order.lines[0]!, world.now()),
        orderDate: new Date(order.date).toISOString(),
        orderLines: order.lines.map((line) => {
          const { image, name, typeProduct } = orderedAnswer(line.product, languageOf(c));
          return {
            orderLineNumber: line.number,
            quantity: String(line.quantity),
            totalPrice: String(line.price),
            status: statusOf(order, line, world.now()),
            product: { image, name, typeProduct },
          };
        }),
      })),
    ),
  );

  router.get('/all-commande-status', (c) => c.json(ORDER_STATES));

  /** The money comes back at once. */
  router.get('/orders/annuler-commande/:line', (c) => {
    // Searches the visitor's own orders only, so the number of someone else's line ends in
    // NO_SUCH_ORDER.
    const order = visitor(c).orders.find(({ lines }) => lines.some(isAskedFor(c)));
    const line = order?.lines.find(isAskedFor(c));
    if (!order || !line) throw NO_SUCH_ORDER;
    // Has to precede the changes below: past PENDING, neither stock nor money may move.
    if (statusOf(order, line, world.now()) !== 'PENDING')
      return c.json({ responseStatus: 'KO', message: TOO_LATE[languageOf(c)] });
    line.end = 'CANCELED';
    const { stock } = world.marketplace;
    stock.set(line.product, stock.get(line.product)! + line.quantity);
    // Gives back the line's price without the delivery fee, to the purse that paid.
    world.ledger.transfer({ service: 'REFUND', from: SHOP, to: order.paidFrom, amount: line.price });
    return c.json({ responseStatus: 'OK', message: 'OK', data: { orederId: order.number } });
  });

  return router;
}

function priceOf({ product, quantity }: CartLine): number {
  return salePrice(product) * quantity;
}

function isAskedFor(c: Context): (line: { number: string }) => boolean {
  return ({ number }) => number === c.req.param('line');
}

const SOLD_OUT = {
  fr: 'Il n’en reste plus assez pour votre commande.',
  en: 'There are not enough left for your order.',
};
const TOO_LATE = { fr: 'L’article est déjà parti.', en: 'This product has left already.' };
const NO_SUCH_ORDER = new Refusal(
  'NO_SUCH_ORDER',
  { fr: 'Cette commande n’existe pas.', en: 'There is no such order.' },
  404,
);
