/*
 * Shows a customer what moved on their money wallets and takes a recent transfer back. Each route
 * starts from the same list, the ledger's movements for the session's customer, and narrows it by
 * number, day, service, id or whether it can still be undone. A reversal leaves no mark on the
 * movement it undoes: it is a movement of its own whose reason holds the old id, so its trace is
 * searched for in that list. Cancelling books such a movement through takePayment.
 */
import { Hono } from 'hono';
import type { ApiEnv } from '../calls/guards';
import { takePayment } from '../calls/takePayment';
import type { Customer } from '../world/customers';
import { isMoneyWallet, type Movement } from '../world/Ledger';
import { Refusal } from '../world/Refusal';
import type { World } from '../world/World';

const REVERSAL = 'P2P_REVERSAL';
const DAY = 24 * 60 * 60 * 1000;

/** What has moved on a money account, and what can still be taken back. */
export function history(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();

  // One and the same purse has to belong to the line and be a money wallet. A movement that
  // reaches the line only through another kind of purse is left out, even if the other party paid
  // with money.
  const movementsOf = ({ msisdn }: Customer) =>
    world.ledger
      .history(msisdn)
      .filter(({ from, to }) => [from, to].some((purse) => purse.msisdn === msisdn && isMoneyWallet(purse)));

  // Needs the whole list: in one already filtered by service or cut short, the reversal could be
  // missing and the transfer would look untouched.
  const isReversed = ({ id }: Movement, all: readonly Movement[]) =>
    all.some((each) => each.service === REVERSAL && each.reason === id);

  // Holds for the sender alone, for less than 48 hours and only once. A transfer exactly two days
  // old is already refused.
  const isReversible = (movement: Movement, customer: Customer, all: readonly Movement[]) =>
    movement.service === 'P2P' &&
    movement.from.msisdn === customer.msisdn &&
    movement.date.getTime() > world.now() - 2 * DAY &&
    !isReversed(movement, all);

  const rowOf = (movement: Movement, { msisdn }: Customer) => {
    // A move between two wallets of one line counts as sent: it shows as DB, with the customer's
    // own number in fromTo.
    const isReceived = movement.from.msisdn !== msisdn;
    const other = isReceived ? movement.from : movement.to;
    const person = world.customers.get(other.msisdn);
    const isTransfer = movement.service === 'P2P';
    return {
      transactionId: movement.id,
      transactionAmount: String(movement.amount),
      service: movement.service,
      fromTo: other.msisdn,
      fromToName: person ? `${person.firstName} ${person.lastName}` : undefined,
      transactionType: isReceived ? 'CR' : 'DB',
      txnStatus: 'SUCCESS',
      initiator: movement.from.msisdn,
      transactionPayId: (isReceived ? movement.to : movement.from).wallet,
      date: movement.date.toISOString(),
      canRemake: isTransfer && !isReceived,
      canCallFrom: isTransfer,
      canSendSMS: isTransfer,
    };
  };

  const answer = (movements: Movement[], customer: Customer) => ({
    transactions: movements.map((movement) => rowOf(movement, customer)),
    services: [...new Set(movements.map((movement) => movement.service))],
  });

  router.post('/wallet-manager/last-n-transactions', async (c) => {
    const { customer } = c.get('session');
    world.sessions.checkPin(c.get('session'), (await c.req.json()).pin);
    return c.json(answer(movementsOf(customer).slice(0, 30), customer));
  });

  router.post('/wallet-manager/last-transactions-between', async (c) => {
    const { customer } = c.get('session');
    const { pin, startDate, endDate } = await c.req.json();
    world.sessions.checkPin(c.get('session'), pin);
    const dayOf = (movement: Movement) => movement.date.toISOString().slice(0, 10);
    // Compared as text, which works because YYYY-MM-DD sorts like the dates. Both ends are
    // included, and days are UTC days: 00:30 on 2 May at UTC+2 belongs to 1 May.
    const within = movementsOf(customer).filter((each) => startDate <= dayOf(each) && dayOf(each) <= endDate);
    return c.json(answer(within, customer));
  });

  router.get('/wallet-manager/claims/history', (c) => {
    const { customer } = c.get('session');
    const { service, count } = c.req.query();
    const all = movementsOf(customer);
    const asked = all.filter((each) => service === 'ALL' || each.service === service).slice(0, Number(count));
    return c.json(
      asked.map((each) => ({
        ...rowOf(each, customer),
        status: isReversed(each, all) ? 'REVERSED' : undefined,
      })),
    );
  });

  router.post('/wallet-manager/claims/eligible-cancel-transactions', async (c) => {
    const { customer } = c.get('session');
    world.sessions.checkPin(c.get('session'), (await c.req.json()).secret);
    const all = movementsOf(customer);
    return c.json(
      all.filter((each) => isReversible(each, customer, all)).map((each) => rowOf(each, customer)),
    );
  });

  router.post('/wallet-manager/claims/cancel-transaction', async (c) => {
    const { customer } = c.get('session');
    const { transactionId, sender, secret } = await c.req.json();
    const all = movementsOf(customer);
    const movement = all.find((each) => each.id === transactionId);
    if (!movement || !isReversible(movement, customer, all)) throw TOO_LATE;
    const { amount, from, to } = movement;
    // The receiving wallet must still hold the full amount: of 50 received, 49 left is not enough.
    if (world.ledger.balance(to) < amount) throw ALREADY_SPENT;
    // The purses swap places, and reason carries the old id. Without it isReversed would find
    // nothing and the same transfer could be cancelled again.
    return takePayment(c, world, {
      service: REVERSAL,
      payer: sender,
      from: to,
      to: from,
      amount,
      reason: transactionId,
      pin: secret,
      booked: () => ({ message: 'OK' }),
    });
  });

  return router;
}

const TOO_LATE = new Refusal('TOO_LATE', {
  fr: 'Cette opération ne peut plus être modifiée.',
  en: 'This transaction can no longer be changed.',
});
const ALREADY_SPENT = new Refusal('ALREADY_SPENT', {
  fr: 'La personne a déjà utilisé cet argent.',
  en: 'The person has already spent this money.',
});
