/*
 * Lets customers invite others, follow their invitations and turn the rewards into money.
 * Invitations are kept in world.sponsorships, and customers reach their own through parent. What
 * is left to convert isn't stored anywhere: each call works it out from the accepted invitations
 * and the conversions in the ledger. Booking a conversion is therefore all it takes to lower it.
 */
import { type Context, Hono } from 'hono';
import { type ApiEnv, NOT_YOURS } from '../calls/guards';
import { takePayment } from '../calls/takePayment';
import { MAIN_WALLET, outside } from '../world/Ledger';
import { Refusal } from '../world/Refusal';
import { LEAST_CONVERSION, REWARD, type Sponsorship } from '../world/sponsorships';
import type { World } from '../world/World';

interface Invitee {
  contactId: string;
  phoneNumbers: { value: string }[];
}

/**
 * Conversions are booked under this name and found again by it. If the two uses differed,
 * converted rewards would still count as left.
 */
const CONVERSION = 'SPONSORING';

export function sponsoring(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();

  const numberOf = (c: Context<ApiEnv>) => c.get('session').customer.msisdn;
  const ofCustomer = (c: Context<ApiEnv>) =>
    world.sponsorships.filter(({ parent }) => parent === numberOf(c));
  const earnedBy = (c: Context<ApiEnv>) =>
    REWARD * ofCustomer(c).filter(({ state }) => state === 'ACCEPTED').length;
  // Begins with everything earned and takes off each past conversion. With a REWARD of 5, four
  // accepted invitations and one conversion of 10 would leave 20 - 10 = 10.
  const leftFor = (c: Context<ApiEnv>) =>
    world.ledger
      .history(numberOf(c))
      .filter(({ service }) => service === CONVERSION)
      .reduce((left, { amount }) => left - amount, earnedBy(c));

  /** Whoever has no Corvane number yet can be invited. */
  router.post('/sponsoring/check-client', async (c) => {
    const people: Invitee[] = await c.req.json();
    // One known number makes the whole person a customer, while somebody without numbers counts as
    // not yet one. The numbers are compared just as they come, without the clean-up that a new
    // invitation gets.
    const isCustomer = ({ phoneNumbers }: Invitee) =>
      phoneNumbers.some(({ value }) => world.customers.has(value));
    return c.json(people.filter((each) => !isCustomer(each)).map(({ contactId }) => ({ contactId })));
  });

  router.get('/sponsoring/stats', (c) => {
    const count = (wanted: Sponsorship['state']) =>
      ofCustomer(c).filter(({ state }) => state === wanted).length;
    const wallet = leftFor(c);
    return c.json({
      openCount: count('OPENED'),
      acceptCount: count('ACCEPTED'),
      rejectCount: count('REJECTED'),
      wallet,
      canConvert: wallet >= LEAST_CONVERSION,
      totalWin: earnedBy(c),
      minConversionAmount: LEAST_CONVERSION,
      winInviteFriends: REWARD,
    });
  });

  // The page size comes from the offset parameter here, but from size in the referrals route.
  router.get('/sponsoring', (c) => c.json(pageOf(c, ofCustomer(c), c.req.query('offset'))));
  router.get('/sponsoring/sponsorships/referrals', (c) => {
    if (c.req.query('referrer') !== numberOf(c)) throw NOT_YOURS;
    const wanted = ofCustomer(c).filter(({ state }) => state === c.req.query('type'));
    return c.json(pageOf(c, wanted, c.req.query('size')));
  });

  router.post('/sponsoring', async (c) => {
    const { child, type = 'SPONSORING' } = await c.req.json();
    // Drops all but the digits and keeps the last eight, so "+267 00 11 22 33" becomes 00112233,
    // the form in which customers are looked up.
    const number = String(child).replace(/\D/g, '').slice(-8);
    if (world.customers.has(number)) throw ALREADY_CUSTOMER;
    // An open invitation from any customer blocks another for the same number; an accepted or
    // rejected one doesn't.
    if (world.sponsorships.some((each) => each.child === number && each.state === 'OPENED'))
      throw ALREADY_INVITED;
    // New invitations go in front, so the lists show the latest first.
    world.sponsorships.unshift({
      id: world.sponsorships.length + 100,
      parent: numberOf(c),
      child: number,
      type,
      state: 'OPENED',
      createdAt: new Date(world.now()),
    });
    return c.json({ message: 'OK' });
  });

  router.post('/sponsoring/conversions', (c) => {
    const amount = leftFor(c);
    // Everything left is converted in one go; there are no partial conversions.
    if (amount < LEAST_CONVERSION) throw TOO_LITTLE;
    const to = { msisdn: numberOf(c), wallet: MAIN_WALLET };
    return takePayment(c, world, { service: CONVERSION, from: outside('Corvane'), to, amount });
  });

  router.delete('/sponsoring/:id', (c) => {
    if (c.req.query('parent') !== numberOf(c)) throw NOT_YOURS;
    // Somebody else's invitation is refused just like one that doesn't exist or is already
    // settled.
    const given = ofCustomer(c).find(
      ({ id, state }) => String(id) === c.req.param('id') && state === 'OPENED',
    );
    if (!given) throw NOT_OPEN;
    // A new array takes the old one's place, so other code must read world.sponsorships afresh and
    // not hold on to the list.
    world.sponsorships = world.sponsorships.filter((each) => each !== given);
    return c.json({ message: 'OK' });
  });

  return router;
}

function pageOf(c: Context<ApiEnv>, rows: readonly Sponsorship[], size: string | undefined) {
  // Page 2 of size 10 starts at row 20. There are no defaults: without a page or a size the bounds
  // become NaN, which slice treats as 0, and the answer is an empty list.
  const first = Number(c.req.query('page')) * Number(size);
  return rows.slice(first, first + Number(size)).map(toAnswer);
}

function toAnswer({ createdAt, ...sponsorship }: Sponsorship) {
  // Nineteen characters keep the time down to the second and cut off the milliseconds and the Z,
  // though it is still UTC. No time of change is kept, so updatedAt repeats createdAt.
  const date = createdAt.toISOString().slice(0, 19);
  return { ...sponsorship, createdAt: date, updatedAt: date };
}

const ALREADY_CUSTOMER = new Refusal('ALREADY_CUSTOMER', {
  fr: 'Cette personne est déjà cliente de Corvane.',
  en: 'This person is a Corvane customer already.',
});
const ALREADY_INVITED = new Refusal('ALREADY_INVITED', {
  fr: 'Cette personne a déjà une invitation.',
  en: 'This person has an invitation already.',
});
const TOO_LITTLE = new Refusal('TOO_LITTLE', {
  fr: 'Vos gains ne suffisent pas encore.',
  en: 'You haven’t earned enough yet.',
});
const NOT_OPEN = new Refusal('NOT_OPEN', {
  fr: 'Cette invitation n’est plus ouverte.',
  en: 'This invitation is no longer open.',
});
