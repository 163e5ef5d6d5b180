import { Hono } from 'hono';
import { type ApiEnv, languageOf } from '../guards';
import { eventDate, productAnswer } from '../marketplace/answers';
import { findProduct } from '../marketplace/Marketplace';
import { NO_SUCH_PRODUCT } from './shop';

const USUALLY_LEFT = 200;
const USUALLY_ALLOWED = 5;

/** What the tickets of an event cost, and how many there are. */
export function eventTickets(): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>().basePath('/market/tickets');

  router.get('/product-ticket/:id', (c) => {
    const product = findProduct(c.req.param('id'));
    const event = product?.article.event;
    if (!product || !event) throw NO_SUCH_PRODUCT;
    const language = languageOf(c);
    const { id, name, image, description, category, lieu } = productAnswer(product, language);
    return c.json({
      ticket: {
        id,
        name,
        image,
        description,
        lieu,
        category: category.label,
        startDate: event.when ? eventDate(event.when) : null,
        type: 'TICKET',
      },
      ticketPass: event.tickets.map(({ name, price, left, most }, index) => ({
        id: id * 10 + index,
        name: name.fr,
        value: name[language],
        amount: price,
        quantite: left ?? USUALLY_LEFT,
        quantityAllowed: most ?? USUALLY_ALLOWED,
        status: 'ENABLED',
      })),
    });
  });

  return router;
}
