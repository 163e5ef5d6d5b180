import type { Locator, Page, Route } from 'playwright-core';
import { expect, test, vi } from 'vitest';
import { PLATFORM_ID } from '../sandbox/operator/appSettings';
import type { Fault } from '../sandbox/server/faults';
import { type SandboxOptions, startSandbox } from '../sandbox/startSandbox';
import { DEMO_PIN } from '../sandbox/world/customers';
import { AIRTIME, outside } from '../sandbox/world/Ledger';
import { payLoanBack } from '../sandbox/world/loans';
import { pastSponsorships } from '../sandbox/world/sponsorships';
import type { World } from '../sandbox/world/World';
import { sees, tap } from './support/fingers';
import { openApp } from './support/openApp';

const NALEDI = '71000001';
const TRANSFER = '/zmy/transfert/from-wallet/';
const LINE = '/telco/buy-voice-data';

interface Payment {
  /** The call that moves the money. */
  call: string;
  /** How often it has been done; the movements of money tell, when absent. */
  count?: (world: World) => number;
  /** Leads the customer to the last look. */
  order: (page: Page, world: World) => Promise<unknown>;
  /** The button there, when it isn't "Continuer". */
  agree?: string;
  /** Airtime and bonuses pay without. */
  asksNoPin?: boolean;
  /** The call that proves the PIN before the money moves. */
  provesPin?: string;
  /** What the screen says when the money has gone. */
  done: string;
}

/** Every kind of payment. A new one is a row here, and nothing else. */
const PAYMENTS: Readonly<Record<string, Payment>> = {
  'a transfer': {
    call: '/wallet-manager/transaction/zmy/p2p',
    order: async (page) => {
      await page.goto(`${TRANSFER}?to=%2B26771000002&amount=100`);
      await sees(page, 'Thabo Moeti');
      await doubleTap(page, 'Continuer');
    },
    done: 'Argent envoyé',
  },
  'a transfer to another network': {
    call: '/wallet-manager/transaction/zmy/tno',
    order: async (page) => {
      await page.goto(`${TRANSFER}?to=%2B26772345678&amount=100`);
      await doubleTap(page, 'Continuer');
    },
    done: 'Argent envoyé',
  },
  'a transfer abroad': {
    call: '/wallet-manager/transaction/irt/p2p/validate',
    order: async (page) => {
      await page.goto(TRANSFER);
      await page.getByText('Ama Mensah').tap();
      await tap(page, '100 P');
      await page.getByLabel('Motif').selectOption({ index: 1 });
      await doubleTap(page, 'Continuer');
    },
    done: 'Votre transfert est parti à l’étranger',
  },
  'a transfer between own accounts': {
    call: '/wallet-manager/transaction/zmy/inter-wallet',
    order: async (page) => {
      await page.goto(TRANSFER);
      await tap(page, 'Mes comptes');
      await openWithPin(page);
      await page.getByText('Épargne').tap();
      await page.getByRole('textbox').fill('150');
      await doubleTap(page, 'Continuer');
    },
    done: 'Nouveau solde',
  },
  'a bonus for a friend': {
    call: '/transfer/bonus',
    order: async (page) => {
      await page.goto(`${LINE}/bonus-transfert?to=71000002`);
      await tap(page, /^500/);
      await doubleTap(page, 'Envoyer');
    },
    asksNoPin: true,
    done: 'Bonus envoyé',
  },
  'a top-up': {
    call: '/purchase-manager/purchase/credit',
    order: (page) => page.goto(`${LINE}/buy-voice?to=71000002&amount=20`),
    done: 'Crédit acheté',
  },
  'airtime for a friend': {
    call: '/wallet-manager/transaction/telco/p2p',
    order: async (page) => {
      await page.goto(`${LINE}/p2p-transfert`);
      await page.getByLabel('Numéro ou nom').fill('71000002');
      await tap(page, 'Continuer');
      await tap(page, '5 P');
      await doubleTap(page, 'Envoyer');
    },
    asksNoPin: true,
    done: 'Crédit envoyé',
  },
  'a bundle': {
    call: '/purchase-manager/purchase/bundle',
    order: async (page) => {
      await page.goto(`${LINE}/buy-data`);
      await page.getByText('71 00 00 01').tap();
      await tap(page, 'Pour une semaine');
      await page.getByText('1 Go', { exact: true }).tap();
      await doubleTap(page, 'Continuer');
      await page.getByRole('dialog').getByText('Corvane Money', { exact: true }).tap();
    },
    done: 'Forfait acheté',
  },
  'an internet pass from the airtime': {
    call: '/purchase-manager/purchase/bundle',
    order: async (page) => {
      await page.goto(`${LINE}/international-packages?to=71000002`);
      await page.getByText('1 Go, jour et nuit').tap();
      await doubleTap(page, 'Continuer');
      await page.getByRole('dialog').getByText('Crédit', { exact: true }).tap();
    },
    asksNoPin: true,
    done: 'Forfait acheté',
  },
  'an advance': {
    call: '/purchase-manager/loan/credit-and-bundle',
    order: async (page, world) => {
      const line = { msisdn: NALEDI, wallet: AIRTIME };
      payLoanBack(world, line);
      // Who has enough airtime is lent none.
      const tooMuch = world.ledger.balance(line) - 50;
      if (tooMuch > 0) world.ledger.pay(line, 'Calls', { service: 'CALLS', amount: tooMuch });
      await page.goto('/telco/emergency');
      await page.getByText('20 P', { exact: true }).tap();
      await doubleTap(page, 'Continuer');
    },
    asksNoPin: true,
    done: 'Votre avance de crédit est là.',
  },
  'a bundle for the box at home': {
    call: '/purchase-manager/purchase/bundle',
    order: async (page) => {
      await page.goto('/corvane-internet/home/nettora');
      await page.getByLabel('Numéro de la box').fill('3912345');
      await tap(page, 'Continuer');
      await page.getByText('Nettora Lite').tap();
      await doubleTap(page, 'Continuer');
      await page.getByRole('dialog').getByText('Corvane Money', { exact: true }).tap();
    },
    done: 'Achat réussi',
  },
  'a month that was paid for a box in advance': {
    call: '/quibo/quibo/activate-pre-purchase',
    order: async (page, world) => {
      const box = world.box('3912345');
      box.monthsLeft = 3;
      await page.goto('/telco/suivi-conso/?s=RESIDENCE');
      await page.getByRole('textbox').fill(box.number);
      await tap(page, 'Chercher');
      await page.getByRole('switch', { name: 'Démarrer le mois suivant' }).tap();
      await doubleTap(page, 'Continuer');
    },
    count: (world) => -world.box('3912345').monthsLeft,
    done: 'a démarré pour le mois suivant',
  },
  'a shop': {
    call: '/payment-manager/zmy/merch-pay/one-step',
    order: async (page) => {
      await page.goto('/zmy/qrcode-payment/');
      await page.getByLabel('Code du commerçant').fill('246810');
      await page.getByLabel('Montant').fill('48,75');
      await doubleTap(page, 'Continuer');
    },
    done: 'Paiement effectué',
  },
  'cash from an agent': {
    call: '/wallet-manager/transaction/zmy/cashout',
    order: async (page) => {
      await page.goto('/zmy/cashout');
      await page.getByLabel('Code de l’agent').fill('123456');
      await page.getByLabel('Montant').fill('500');
      await doubleTap(page, 'Continuer');
    },
    done: 'Retrait effectué',
  },
  'cash that an agent offers': {
    call: '/wallet-manager/confirm-transaction',
    order: async (page, world) => {
      world.startWithdrawal(NALEDI, 150);
      await page.goto('/home/');
    },
    agree: 'Confirmer',
    done: 'Retrait confirmé',
  },
  'a transfer taken back': {
    call: '/wallet-manager/claims/cancel-transaction',
    order: async (page, { ledger }) => {
      const [from, to] = [NALEDI, '71000002'].map((msisdn) => ({ msisdn, wallet: '12' }));
      ledger.transfer({ service: 'P2P', from: from!, to: to!, amount: 30 });
      await page.goto('/zmy/p2p-reversal');
      await openWithPin(page);
      await page.getByRole('radio').first().tap();
      await doubleTap(page, 'Continuer');
    },
    done: 'L’argent revient sur votre compte.',
  },
  'an end to an automatic payment': {
    call: '/auto-debit/mandates/delete',
    count: (world) => world.customer(NALEDI).stoppedPayments!.length,
    order: async (page, world) => {
      world.customer(NALEDI).stoppedPayments = [];
      await page.goto('/zmy/last-transactions/?segment=RECURRENT');
      await page.getByText('Botswana Power').tap();
    },
    agree: 'Arrêter ce paiement',
    done: 'est arrêté',
  },
  'a new card': {
    call: '/userId/confirmAssociation',
    count: (world) => (world.customer(NALEDI).hasNewCard ? 0 : 1),
    order: async (page, world) => {
      world.customer(NALEDI).hasNewCard = true;
      await page.goto('/zmy/activate-card/');
      await doubleTap(page, 'Continuer');
    },
    agree: 'Confirmer',
    done: 'Votre carte est confirmée',
  },
  'a link to a bank': {
    call: '/wallet-manager/bank/subscribe',
    count: (world) => world.customer(NALEDI).bankAccounts!.length,
    order: async (page, world) => {
      world.customer(NALEDI).bankAccounts = [];
      await page.goto('/zmy/financial-services/subscription');
      await doubleTap(page, 'Kalahari Bank');
    },
    done: 'est associé à Corvane Money',
  },
  'money from a bank': {
    call: '/wallet-manager/bank/transactions',
    order: async (page) => {
      await openBankAccounts(page, 'Kalahari Bank');
      await orderAmount(page, '100');
    },
    done: 'Transfert effectué',
  },
  'money for a linked bank account': {
    call: '/wallet-manager/bank/transactions',
    order: async (page) => {
      await openBankAccounts(page, 'Corvane Money');
      await page.getByLabel('Kalahari Bank').check();
      await tap(page, 'Continuer');
      await orderAmount(page, '100');
    },
    done: 'Transfert effectué',
  },
  'money for a bank account': {
    call: '/cbw/bank/transactions',
    order: async (page) => {
      await page.goto('/zmy/financial-services/wallet-to-bank');
      await page.getByRole('textbox', { name: 'Numéro de compte' }).fill('1234567890');
      await tap(page, 'Continuer');
      await page.getByLabel('Origine de l’argent').selectOption('Savings');
      await page.getByLabel('Usage de l’argent').selectOption('Family');
      await orderAmount(page, '300');
    },
    done: 'Transfert effectué',
  },
  'a digital service': {
    call: '/market/sva/subscribeSva',
    order: async (page, { marketplace }) => {
      marketplace.visitor(NALEDI).subscriptions = [];
      await page.goto('/marketplace/detailed-sva/169');
      await tapTwice(page.getByRole('button', { name: 'S’abonner' }).last());
      await page.getByRole('dialog').getByText('Corvane Money', { exact: true }).tap();
    },
    done: 'Vous êtes abonné',
  },
  'rewards for invitations': {
    call: '/sponsoring/conversions',
    order: async (page, world) => {
      world.sponsorships.push(...pastSponsorships(0));
      await page.goto('/sponsoring/');
      await tap(page, 'Encaisser mes gains');
    },
    provesPin: '/wallet-manager/checkSecret',
    done: 'Vos gains sont sur votre compte',
  },
  'a bundle from an advertisement': {
    call: '/place-plan',
    order: async (page) => {
      await page.goto('/telco/');
      await tap(page, 'Week-end malin Acheter');
    },
    agree: 'Confirmer',
    asksNoPin: true,
    done: 'Vous allez recevoir un SMS',
  },
  'electricity from a mini-service': {
    call: `/platform/api/v1/c/apps/${PLATFORM_ID}/exec/power/buy`,
    order: async (page) => {
      await page.goto(`/mini-services/${PLATFORM_ID}/ELECTRICITY`);
      await page.getByText('Plot 8842').tap();
      await tap(page, '50 P');
      await doubleTap(page, 'Acheter');
    },
    done: 'Électricité achetée',
  },
  'a cart': {
    call: '/market/client-card/doCommande',
    order: async (page, { marketplace }) => {
      const product = [...marketplace.stock.keys()].find(({ price }) => price < 100)!;
      marketplace.visitor(NALEDI).cart = [{ id: 1, product, quantity: 1 }];
      await page.goto('/marketplace/recovery');
      await tap(page, 'En agence');
      await page.getByText('Corvane Main Mall').tap();
      await doubleTap(page, 'Confirmer');
      await page.getByRole('dialog').getByText('Corvane Money', { exact: true }).tap();
    },
    done: 'Votre commande est passée',
  },
  'tickets for an event': {
    call: '/market/tickets/doCommande',
    order: async (page, { marketplace }) => {
      const event = [...marketplace.stock.keys()].find(
        ({ article }) => article.event && article.price === 40,
      )!;
      await page.goto(`/marketplace/detailed-ticket/${event.id}`);
      await page.getByRole('button', { name: 'Un de plus' }).first().tap();
      await doubleTap(page, 'Acheter');
      await page.getByRole('dialog').getByText('Corvane Money', { exact: true }).tap();
    },
    done: 'Vos billets sont dans',
  },
};

type End = 'done' | 'refused' | 'unknown';
/** What breaks, what the screen has to say then, and how often the money moves. */
type Case = [breaks: Fault | 'offline' | 'closed' | 'twice' | undefined, end: End, moved: number];

const REFUSAL = { status: 400, message: 'CODE:INSUFFICIENT_BALANCE;MESSAGE:Votre solde est insuffisant.' };

/** In all of them every answer renews the session's token, and every button is tapped twice. */
const CASES: Readonly<Record<string, Case>> = {
  'all goes well': [undefined, 'done', 1],
  'the same is paid once more': ['twice', 'done', 2],
  'the phone is offline before it sends': ['offline', 'refused', 0],
  'the line is cut before the work is done': ['drop-before', 'unknown', 0],
  'the line is cut while the work is done': ['drop-meanwhile', 'unknown', 1],
  'the line is cut after the work is done': ['drop-after', 'unknown', 1],
  'a gateway loses the answer': [{ status: 504, message: 'Timeout', after: true }, 'unknown', 1],
  'a no comes with status 200': [{ status: 200, body: REFUSAL }, 'refused', 0],
  'the answer is no record': [{ status: 200, body: null, after: true }, 'unknown', 1],
  'the app is closed over it': ['closed', 'unknown', 1],
};

interface Road extends SandboxOptions {
  /** Does a call as often as it comes, whatever its id. */
  ignoresCallIds?: boolean;
  keepsConnections?: boolean;
}

/** Browsers send a broken call again by themselves, but none that goes as a stream: there the ids needn't help. */
const ROADS: Readonly<Record<string, Road>> = {
  'on one address': {},
  'on two addresses': { isApart: true },
  'on connections that stay open': { keepsConnections: true },
  'over HTTP/2, to a back end that ignores ids': { isApart: true, http2: true, ignoresCallIds: true },
};

/** One for the back end, one for the mini-app platform. */
const ON_ALL_ROADS = ['a transfer', 'electricity from a mini-service'];
const journeys = Object.keys(PAYMENTS).flatMap((name) =>
  Object.keys(ROADS)
    .filter((road) => ON_ALL_ROADS.includes(name) || road === 'on one address')
    .map((road) => [name, road] as const),
);

test.concurrent.each(journeys)(
  '%s %s: the screen says what the ledger holds',
  { timeout: 180_000 },
  async (name, road) => {
    const { ignoresCallIds = false, keepsConnections = false, ...options } = ROADS[road]!;
    const sandbox = await startSandbox({ appFolder: process.env.YONDO_BUILD, ...options });
    Object.assign(sandbox.world, { ignoresCallIds, keepsConnections });
    const { page, close } = await openApp({ as: NALEDI, sandbox });
    const seen: Record<string, Case> = {};
    try {
      for (const [situation, [breaks]] of Object.entries(CASES)) {
        seen[situation] = await pay(page, sandbox.world, PAYMENTS[name]!, breaks).catch(async (cause) => {
          throw new Error(`When ${situation}, the screen stays at:\n${await page.innerText('body')}`, {
            cause,
          });
        });
      }
    } finally {
      await close();
      await sandbox.close();
    }
    expect(seen).toEqual(CASES);
  },
);

test.concurrent('who changes the line in another tab still learns what has become of the money', async () => {
  const { page, sandbox, close } = await openApp({
    as: NALEDI,
    path: `${TRANSFER}?to=%2B26771000002&amount=100`,
  });
  await sees(page, 'Thabo Moeti');
  await tap(page, 'Continuer');
  await page.getByRole('dialog').getByRole('button', { name: 'Continuer' }).tap();
  await typeDigits(page);
  let answer = () => {};
  await page.route('**/transaction/zmy/p2p', async (route) => {
    const response = await route.fetch();
    await new Promise<void>((resolve) => {
      answer = resolve;
    });
    await route.fulfill({ response });
  });
  await tap(page, 'OK');
  await sees(page, 'Opération en cours…');

  const other = await page.context().newPage();
  await other.goto('/home/');
  await tap(other, /71 00 00 01/);
  await other
    .getByRole('dialog')
    .getByRole('button', { name: /71 00 00 04/ })
    .tap();
  await tap(other, 'Oui');
  await sees(other, 'Bonjour Kabo');
  answer();
  await sees(page, 'Argent envoyé');
  // Now the tab follows the other one.
  const startsAnew = page.waitForEvent('load');
  await tap(page, 'Fermer');
  await startsAnew;
  await page.goto('/home/');
  await sees(page, 'Bonjour Kabo');
  expect(sandbox.world.ledger.history(NALEDI)[0]).toMatchObject({ amount: 100 });
  await close();
});

test.concurrent('what changes something by GET is sent once, too, when the line is cut', async () => {
  const { page, sandbox, close } = await openApp({ as: NALEDI });
  const { marketplace, faults } = sandbox.world;
  const [order] = marketplace.visitor(NALEDI).orders;
  order!.date = Date.now();
  const cuts: Fault[] = ['drop-after', 'drop-after'];
  faults.set(`/market/orders/annuler-commande/${order!.lines[0]!.number}`, cuts);
  await page.goto('/marketplace/my-order');
  await page.getByRole('button', { name: /^N° / }).first().tap();
  await tap(page, 'Annuler cet article');
  await tap(page, 'Oui');
  await sees(page, 'C’est annulé');
  expect(cuts).toHaveLength(1);
  await close();
});

async function pay(page: Page, world: World, payment: Payment, breaks: Case[0]): Promise<Case> {
  startAnew(world);
  const earlier = breaks === 'twice' ? (await payOnce(page, world, payment))[1] : 0;
  const [end, moved] = await payOnce(page, world, payment, breaks);
  return [breaks, end, earlier + moved];
}

async function payOnce(
  page: Page,
  world: World,
  { call, count = countMovements, order, agree = 'Continuer', asksNoPin, provesPin, done }: Payment,
  breaks?: Case[0],
): Promise<[End, moved: number]> {
  await order(page, world);
  const before = count(world);
  const yes = page.getByRole('dialog').getByRole('button', { name: agree });
  if (asksNoPin) await yes.tap({ trial: true });
  else await tapTwice(yes);
  if (!asksNoPin) await typeDigits(page);
  if (breaks === 'offline') await goOffline(page, provesPin);
  else if (breaks === 'closed') world.faults.set(call, 'stall-after');
  else if (breaks && breaks !== 'twice') world.faults.set(call, breaks);
  await tapTwice(asksNoPin ? yes : page.getByRole('button', { name: 'OK', exact: true }));
  if (breaks === 'closed') {
    await sees(page, /^(Opération|Paiement) en cours/);
    // Whoever closes the app before the call is out has sent nothing.
    await vi.waitFor(() => expect(count(world)).not.toBe(before), 15_000);
    await page.goto('/home/');
  }
  const end = await readEnd(page, done);
  await page.context().setOffline(false);
  return [end, count(world) - before];
}

/** At once, or as soon as a call has been answered. */
async function goOffline(page: Page, after?: string): Promise<void> {
  const setOffline = () => page.context().setOffline(true);
  if (!after) return setOffline();
  const answer = async (route: Route) => {
    const response = await route.fetch();
    await setOffline();
    await route.fulfill({ response });
  };
  await page.route(`**${after}`, answer, { times: 1 });
}

function countMovements({ ledger }: World): number {
  return ledger.history(NALEDI).length;
}

async function readEnd(page: Page, done: string): Promise<End> {
  const again = 'Oui, encore une fois';
  const texts = {
    done,
    unknown: 'nous ne savons pas',
    refused: 'Rien n’a changé|Aucun argent n’est parti',
    again,
  };
  const any = new RegExp(Object.values(texts).join('|'));
  const text = await page.getByText(any).first().innerText();
  if (text.includes(again)) {
    await tap(page, again);
    await page.getByText(again).waitFor({ state: 'hidden' });
    return readEnd(page, done);
  }
  const [end] = Object.entries(texts).find(([, words]) => new RegExp(words).test(text))!;
  if (end === 'unknown') await page.getByRole('button', { name: 'Fermer', exact: true }).last().tap();
  return end as End;
}

/** Long after the last payment, so that none counts as its repetition, and with money on every account. */
function startAnew(world: World): void {
  world.faults.clear();
  world.minutesAhead += 30;
  for (const wallet of ['12', '21', 'TELCO', 'TELCO-197']) {
    const to = { msisdn: NALEDI, wallet };
    world.ledger.transfer({ service: 'CASHIN', from: outside('71900100'), to, amount: 1000 });
  }
}

async function doubleTap(page: Page, name: string): Promise<void> {
  await tapTwice(page.getByRole('button', { name, exact: true }).last());
}

/** At once: on a slow machine the second tap would fall on whatever has opened meanwhile. */
async function tapTwice(button: Locator): Promise<void> {
  await button.tap({ trial: true });
  await button.evaluate((it: HTMLElement) => {
    it.click();
    it.click();
  });
}

/** What shows balances asks for it first. */
async function openWithPin(page: Page): Promise<void> {
  await typeDigits(page);
  await tap(page, 'OK');
}

/** Quicker than fingers: hundreds of PINs are typed here. */
async function typeDigits(page: Page): Promise<void> {
  for (const name of DEMO_PIN) await page.getByRole('button', { name, exact: true }).dispatchEvent('click');
}

async function openBankAccounts(page: Page, from: string): Promise<void> {
  await page.goto('/zmy/financial-services/bank');
  await openWithPin(page);
  await page.getByLabel(from).check();
  await tap(page, 'Continuer');
}

async function orderAmount(page: Page, amount: string): Promise<void> {
  await page.getByRole('textbox', { name: 'Combien ?' }).fill(amount);
  await doubleTap(page, 'Continuer');
}
