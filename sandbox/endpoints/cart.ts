/*
 * Keeps the cart of the session's customer: it lists the lines, changes a quantity, removes a line
 * or adds one. The cart lives on the marketplace visitor found by the customer's number, and each
 * route fetches that visitor again before working on it. Lines have ids of their own from newId,
 * so adding a product twice gives two lines rather than a larger quantity.
 */
import { type Context, Hono } from 'hono';
import { type ApiEnv, languageOf } from '../calls/guards';
import { orderedAnswer } from '../marketplace/answers';
import { findProduct } from '../marketplace/Marketplace';
import { salePrice } from '../marketplace/products';
import type { World } from '../world/World';
import { NO_SUCH_PRODUCT } from './shop';

/** What a customer is about to order. */
export function cart(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>().basePath('/market/client-card');
  const visitor = (c: Context<ApiEnv>) => world.marketplace.visitor(c.get('session').customer.msisdn);

  router.get('/', (c) => {
    const lines = visitor(c).cart;
    // Two pieces at 50 and one at 30 give 2 * 50 + 30 = 130. The total is worked out on each
    // request and not stored.
    const total = lines.reduce((sum, { product, quantity }) => sum + salePrice(product) * quantity, 0);
    // The same card goes with each line of the answer. Its id is the number's last four digits
    // read as a number, so 71000001 gives 1.
    const card = { id: Number(c.get('session').customer.msisdn.slice(-4)), totalAmount: String(total) };
    return c.json(
      lines.map(({ id, quantity, product }) => ({
        id,
        quantity: String(quantity),
        card,
        product: orderedAnswer(product, languageOf(c)),
      })),
    );
  });

  router.get('/update/:line/:quantity', (c) => {
    const line = visitor(c).cart.find(({ id }) => String(id) === c.req.param('line'));
    if (!line) throw NO_SUCH_PRODUCT;
    line.quantity = Number(c.req.param('quantity'));
    return c.json({ responseStatus: 'OK' });
  });

  router.get('/delete/:line', (c) => {
    const own = visitor(c);
    // An id that isn't in the cart leaves it as it was, and the answer is still OK.
    own.cart = own.cart.filter(({ id }) => String(id) !== c.req.param('line'));
    return c.json({ responseStatus: 'OK' });
  });

  router.post('/add', async (c) => {
    const { productId, quantity } = await c.req.json();
    const product = findProduct(productId);
    if (!product) throw NO_SUCH_PRODUCT;
    visitor(c).cart.push({ id: world.marketplace.newId(), product, quantity: Number(quantity) });
    return c.json({ responseStatus: 'OK' });
  });

  return router;
}
