import { Hono } from 'hono';
import type { ApiEnv } from '../calls/guards';
import { type Customer, demoCustomers } from '../world/customers';
import { MAIN_WALLET } from '../world/Ledger';
import { Refusal } from '../world/Refusal';
import type { World } from '../world/World';

const QUESTIONS = ['firstName', 'lastName', 'birthDate', 'birthPlace'] as const;
const PROOFS_ALLOWED = 2;
const ANSWERS_ALLOWED = 5;
const PLACES = ['Francistown', 'Gaborone', 'Maun', 'Serowe'];

/** PINs that are changed or forgotten, and accounts that are blocked. */
export function accountCare(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();

  router.post('/wallet-manager/change-pin', async (c) => {
    const session = c.get('session');
    const { customer } = session;
    const { pin, newPin, confirmPin } = await c.req.json();
    world.sessions.checkPinToReplace(session, pin);
    const [chosen, repeated] = [newPin, confirmPin].map((text) => world.sessions.reveal(session, text));
    if (!chosen || !/^\d{4}$/.test(chosen) || chosen !== repeated) throw BAD_PIN;
    customer.pin = chosen;
    customer.mustChangePin = false;
    return c.json({ message: 'OK' });
  });

  // The new PIN comes by text message: the customer has to choose another.
  router.post('/wallet-manager/forgotten-password', async (c) => {
    const { customer } = c.get('session');
    // A balance is soon found by trying. Whoever has forgotten it may still unblock the account: that has its own count.
    if (customer.wrongAnswers >= ANSWERS_ALLOWED) throw ONLY_IN_AGENCIES;
    if (!isOwner(customer, await c.req.json())) {
      customer.wrongAnswers += 1;
      return c.json({ TXNSTATUS: 400 });
    }
    customer.wrongAnswers = 0;
    world.sendPin(customer);
    return c.json({ TXNSTATUS: 200 });
  });

  router.get('/wallet-manager/unbar/info', (c) => {
    const { customer } = c.get('session');
    if (customer.wrongProofs >= PROOFS_ALLOWED) throw ONLY_IN_AGENCIES;
    const others = demoCustomers().filter(({ msisdn }) => msisdn !== customer.msisdn);
    const people = [customer, ...others.slice(0, 3)];
    const proposals = (question: 'firstName' | 'lastName' | 'birthDate') =>
      people.map((person) => person[question]).sort();
    return c.json({
      firstName: proposals('firstName'),
      lastName: proposals('lastName'),
      birthDate: proposals('birthDate'),
      birthPlace: PLACES,
    });
  });

  router.post('/wallet-manager/unbar', async (c) => {
    const { customer } = c.get('session');
    const answers = await c.req.json();
    // Answers can be guessed, one after the other: whoever fails too often has to show a face.
    if (customer.wrongProofs >= PROOFS_ALLOWED) throw ONLY_IN_AGENCIES;
    if (!QUESTIONS.every((question) => answers[question] === customer[question])) {
      customer.wrongProofs += 1;
      return c.json({ message: 'Failed' });
    }
    customer.isBlocked = false;
    customer.wrongPins = 0;
    customer.wrongProofs = 0;
    return c.json({ message: 'Success' });
  });

  function isOwner({ msisdn, birthDate }: Customer, answers: Record<string, string>): boolean {
    const balance = world.ledger.balance({ msisdn, wallet: MAIN_WALLET });
    const hasTransaction = world.ledger
      .history(msisdn)
      .some(
        ({ service, amount }) =>
          service === answers.transactionType && Math.trunc(amount) === Number(answers.transactionAmount),
      );
    return answers.birthDate === birthDate && Number(answers.balance) === balance && hasTransaction;
  }

  return router;
}

const ONLY_IN_AGENCIES = new Refusal('ONLY_IN_AGENCIES', {
  fr: 'Trop de réponses fausses. Passez dans une agence avec votre pièce d’identité.',
  en: 'Too many wrong answers. Please come to one of our stores with your identity document.',
});
const BAD_PIN = new Refusal('BAD_PIN', {
  fr: 'Choisissez un code secret de 4 chiffres.',
  en: 'Please choose a PIN of 4 digits.',
});
