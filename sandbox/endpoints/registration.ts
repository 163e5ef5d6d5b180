/*
 * Opens money accounts from either of two forms and tells each form what is known of the session's
 * customer. Submissions with too few pictures are turned down; the others go through keep, which
 * stores the request under the customer's number and gives a first wallet to whoever has none. The
 * customer's wallets are the shared state: the reading routes take an empty list to mean that
 * there is no account yet, so their answers change once a submission has gone through.
 */
import { type Context, Hono } from 'hono';
import { type ApiEnv, languageOf } from '../calls/guards';
import { registrationLists } from '../operator/registrationLists';
import type { Customer } from '../world/customers';
import { MAIN_WALLET, outside } from '../world/Ledger';
import { Refusal } from '../world/Refusal';
import type { World } from '../world/World';

const WELCOME_GIFT = 50;

/** People who open a money account, or prove who they are. */
export function registration(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();

  router.get('/cbw/self/list-elements', (c) => c.json(registrationLists(languageOf(c))));

  router.get('/cbw/self/client-info', (c) => {
    const { customer } = c.get('session');
    return c.json(customer.wallets.length ? clientInfo(customer) : null);
  });

  router.post('/cbw/self/subscribe', async (c) => {
    const request = await c.req.json();
    // All three groups need at least one entry in pieces. A missing group, a missing list and an
    // empty list all count as falsy, so the request is refused before anything is stored. Of
    // othersPieces only the first is looked at.
    const groups = [request.piece, request.signature, request.othersPieces?.[0]];
    if (!groups.every((group) => group?.pieces?.length)) throw INCOMPLETE;
    keep(c, request);
    return c.json({ message: 'OK' });
  });

  router.get('/self/check-inscription', (c) => c.json({ data: clientState(c.get('session').customer) }));

  router.post('/self-som/createFullClient', async (c) => {
    const { prenom, nom } = await c.req.json();
    const { customer } = c.get('session');
    // The names are laid over a copy and the account is merely declared open. Nothing is stored,
    // so check-inscription goes on reporting the customer's own names and wallets.
    return c.json({ data: clientState({ ...customer, firstName: prenom, lastName: nom }, true) });
  });

  for (const kind of ['subscription', 'identification'] as const) {
    router.post(kind === 'subscription' ? '/self-som/subscribe' : '/self-som/identification', async (c) => {
      const request = await c.req.json();
      // Here the refusal is an ordinary answer with '400' in its body, not a thrown Refusal as in
      // /cbw/self/subscribe.
      if (!request.files?.length) return c.json({ status: '400', message: INCOMPLETE.textIn(languageOf(c)) });
      keep(c, request);
      return c.json({ status: '200', data: { [kind]: { code: 0, data: request.data } } });
    });
  }

  /** The account is open at once, with a little money to try it. */
  function keep(c: Context<ApiEnv>, request: Record<string, unknown>): void {
    const { customer } = c.get('session');
    const { msisdn } = customer;
    world.registrations.set(msisdn, request);
    // A repeated submission replaces the stored request but ends here, so a customer who has a
    // wallet gets no second gift.
    if (customer.wallets.length) return;
    customer.wallets = [{ code: MAIN_WALLET, name: 'Compte principal' }];
    const to = { msisdn, wallet: MAIN_WALLET };
    world.ledger.transfer({ service: 'CASHIN', from: outside('Corvane'), to, amount: WELCOME_GIFT });
  }

  return router;
}

/** As the registration form knows it. */
function clientInfo({ firstName, lastName, birthDate, birthPlace }: Customer): object {
  return {
    nationality: 'BW',
    title: null,
    lastName,
    firstName,
    dateOfbirth: birthDate,
    placeOfBirth: birthPlace,
    city: birthPlace,
    rue: 'Plot 1204, Main Mall',
    idtype: '1',
    idnumber: '411927405',
    sourceOfIncome: 'SALARY',
  };
}

/** As the older form knows it. */
function clientState(customer: Customer, hasAccount = customer.wallets.length > 0): object {
  const { firstName, lastName, birthDate, birthPlace } = customer;
  return {
    client: {
      prenom: firstName,
      nom: lastName,
      lieuNaissance: birthPlace,
      dateNaissance: Date.parse(birthDate),
    },
    account: hasAccount ? { adresse7: `Plot 1204, ${birthPlace}`, adresse1: ' ' } : null,
    inRegeneration: false,
    hasOtp: false,
    zorviState: null,
  };
}

const INCOMPLETE = new Refusal('INCOMPLETE_FILE', {
  fr: 'Il manque des photos à votre dossier.',
  en: 'Some photos are missing from your file.',
});
