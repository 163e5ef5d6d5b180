/*
 * Sells event tickets, lets customers pass them on, and admits their holders at the doors. A
 * ticket is one object in its holder's tickets list, and its level counts the doors it has passed:
 * above 0 it can't be given away, and at DOORS.length it admits nobody. The number left isn't
 * stored but counted from the tickets that visitors hold. An order is checked line by line before
 * payment, and its tickets are made only once payment is booked, or at once if it costs nothing.
 */
import { randomInt } from 'node:crypto';
import { type Context, Hono } from 'hono';
import { type ApiEnv, languageOf } from '../calls/guards';
import { onlyShopTeam } from '../calls/onlyShopTeam';
import { takePayment } from '../calls/takePayment';
import { eventDate, productAnswer } from '../marketplace/answers';
import { findProduct } from '../marketplace/Marketplace';
import type { Product } from '../marketplace/products';
import type { EventTicket } from '../marketplace/Shelf';
import { DOORS, type ShopTicket } from '../marketplace/ShopTicket';
import { outside } from '../world/Ledger';
import type { Texts } from '../world/Refusal';
import type { World } from '../world/World';
import { NO_SUCH_PRODUCT, PRICE_CHANGED } from './shop';

const USUALLY_LEFT = 200;
const USUALLY_ALLOWED = 5;

/**
 * One line of an order, after its pass id has been matched with an event.
 */
interface Wanted {
  event: Product;
  pass: EventTicket;
  count: number;
  /** Whose they will be. */
  holder: string;
}

/** What the tickets of an event cost, who has one, and who has been let in. */
export function eventTickets(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>().basePath('/market/tickets');
  const visitor = (c: Context<ApiEnv>) => world.marketplace.visitor(c.get('session').customer.msisdn);
  const say = (c: Context, responseStatus: 'OK' | 'KO', message: Texts) =>
    c.json({ responseStatus, message: message[languageOf(c)] });
  // Sold tickets are recognised by the very pass object, so a copied pass would count as unsold.
  // With 200 to start from and 3 held, 197 are left. Passing a ticket on doesn't change the count.
  const leftOf = (pass: EventTicket) => {
    const sold = world.marketplace.visitors.flatMap(({ tickets }) => tickets);
    return (pass.left ?? USUALLY_LEFT) - sold.filter((ticket) => ticket.pass === pass).length;
  };

  router.get('/product-ticket/:id', (c) => {
    const product = findProduct(c.req.param('id'));
    if (!product?.article.event) throw NO_SUCH_PRODUCT;
    // A pass id is the product's id times ten plus the position of the pass, which doCommande
    // takes apart again. This leaves room for ten passes per event, and reordering them changes
    // their ids.
    return c.json({
      ticket: eventAnswer(product, languageOf(c)),
      ticketPass: product.article.event.tickets.map((pass, index) => ({
        id: product.id * 10 + index,
        name: pass.name.fr,
        value: pass.name[languageOf(c)],
        amount: pass.price,
        quantite: leftOf(pass),
        quantityAllowed: pass.most ?? USUALLY_ALLOWED,
        status: 'ENABLED',
      })),
    });
  });

  router.post('/doCommande', async (c) => {
    const { msisdnPaiement, yyy, walletCode, tickets } = await c.req.json();
    const wanted: Wanted[] = tickets.map((ticket: Record<string, unknown>) => {
      // Takes the pass id apart: 123 gives product 12 here, and 123 % 10 = 3 on the next line, the
      // fourth pass, as positions start at 0.
      const event = findProduct(Math.floor(Number(ticket.ticketPassId) / 10));
      const pass = event?.article.event?.tickets[Number(ticket.ticketPassId) % 10];
      if (!pass) throw NO_SUCH_PRODUCT;
      // A price that differs from the current one refuses the whole order, before anything is paid
      // or handed out.
      if (Number(ticket.amount) !== pass.price) throw PRICE_CHANGED;
      return { event, pass, count: ticket.quantite, holder: ticket.msisdnLivraison ?? msisdnPaiement };
    });
    // One line that asks for more than is left refuses the whole order, still ahead of payment.
    if (wanted.some(({ pass, count }) => leftOf(pass) < count))
      return c.json({ responseStatus: 'KO', message: 'ticket_sold_out' });
    // A function, so that it can run right away for a free order or wait for the payment. Each
    // piece becomes a ticket with its own id and code, and goes to the holder, who need not be the
    // payer.
    const handOut = () => {
      for (const { event, pass, count, holder } of wanted) {
        for (let one = 0; one < count; one++) {
          const ticket = { id: world.marketplace.newId(), code: newCode(), event, pass, level: 0 };
          world.marketplace.visitor(holder).tickets.push(ticket);
        }
      }
      return { responseStatus: 'OK', message: 'OK' };
    };
    const amount = wanted.reduce((sum, { pass, count }) => sum + pass.price * count, 0);
    // An order worth 0 skips the payment. An empty order also sums to 0 and leaves here, which is
    // why wanted[0] below exists.
    if (!amount) return c.json(handOut());
    return takePayment(c, world, {
      service: 'TICKETS',
      payer: msisdnPaiement,
      from: walletCode,
      to: outside(wanted[0]!.event.category.seller),
      amount,
      pin: yyy,
      booked: ({ id: txnid }) => ({ ...handOut(), txnid }),
    });
  });

  const answerTickets = (c: Context, tickets: readonly ShopTicket[]) =>
    c.json(tickets.map((ticket) => ticketAnswer(ticket, languageOf(c))));
  router.get('/byClient', (c) => answerTickets(c, visitor(c).tickets));
  // These are the tickets that this customer has checked at a door, not ones they hold.
  router.get('/history-by-Client', (c) => answerTickets(c, visitor(c).checkedTickets));

  router.get('/attribute/:msisdn/:code', (c) => {
    const own = visitor(c);
    const ticket = own.tickets.find(({ code }) => code === c.req.param('code'));
    const receiver = world.customers.get(c.req.param('msisdn'));
    // A code that isn't among the customer's own tickets gets the same answer as a used ticket.
    if (!ticket || ticket.level) return say(c, 'KO', SPENT);
    // Checked before the ticket is moved, so an unknown receiver leaves it where it was.
    if (!receiver) return say(c, 'KO', NOBODY);
    // The ticket leaves the old list before it joins the new one. In the opposite order, customers
    // who name themselves as receiver would lose it, as the filter would remove it again.
    own.tickets = own.tickets.filter((each) => each !== ticket);
    world.marketplace.visitor(receiver.msisdn).tickets.push(ticket);
    return c.json({ responseStatus: 'OK', message: 'OK' });
  });

  /** At each door a ticket passes once. */
  router.get('/validate/:code', onlyShopTeam('qrcode-validation'), (c) => {
    const all = world.marketplace.visitors.flatMap(({ tickets }) => tickets);
    const ticket = all.find(({ code }) => code === c.req.param('code'));
    if (!ticket) return say(c, 'KO', UNKNOWN);
    if (ticket.level === DOORS.length) return say(c, 'KO', SPENT);
    // The level is also the index of the next door: 0 is the first. It has to be read before it is
    // raised, or the message would name the wrong door.
    const door = DOORS[ticket.level]!;
    ticket.level += 1;
    const own = visitor(c);
    // The latest check comes first, and an earlier entry for the same ticket is dropped, so it is
    // listed once however many doors it passes.
    own.checkedTickets = [ticket, ...own.checkedTickets.filter((each) => each !== ticket)];
    return say(c, 'OK', { fr: `Billet valable : ${door.fr}.`, en: `This ticket is valid: ${door.en}.` });
  });

  return router;
}

/**
 * The product must have an event. One without a time gets a null startDate.
 */
function eventAnswer(product: Product, language: keyof Texts) {
  const { id, name, image, description, category, lieu } = productAnswer(product, language);
  const { when } = product.article.event!;
  const startDate = when ? eventDate(when) : null;
  return { id, name, image, description, lieu, category: category.label, startDate, type: 'TICKET' };
}

/**
 * id and type stand after the spread because they must replace those of the event. At level 1 the
 * first door has status true and later ones false.
 */
function ticketAnswer({ id, code, event, pass, level }: ShopTicket, language: keyof Texts): object {
  return {
    ...eventAnswer(event, language),
    id,
    code,
    type: pass.name[language],
    validated: level > 0,
    validationState: String(level),
    ticketWorkflowDetail: DOORS.map((name, index) => ({
      id: index + 1,
      name: name[language],
      level: index + 1,
      status: index < level,
    })),
  };
}

/**
 * The upper bound of randomInt is excluded, so codes run from 10000000 to 99999999 and have eight
 * digits.
 */
function newCode(): string {
  return String(randomInt(10_000_000, 100_000_000));
}

const UNKNOWN = { fr: 'Ce billet n’existe pas.', en: 'There is no such ticket.' };
const SPENT = { fr: 'Ce billet a déjà servi.', en: 'This ticket has been used already.' };
const NOBODY = {
  fr: 'Cette personne n’est pas encore chez Corvane.',
  en: 'This person isn’t with Corvane yet.',
};
