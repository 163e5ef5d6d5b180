import type { Page, Route } from 'playwright-core';
import { expect, test, vi } from 'vitest';
import type { Fault } from '../../sandbox/server/faults';
import { type SandboxOptions, startSandbox } from '../../sandbox/startSandbox';
import { isMoneyWallet, outside } from '../../sandbox/world/Ledger';
import type { World } from '../../sandbox/world/World';
import { serviceInHistory } from '../../src/catalogue/services/builtInServices';
import { sees, tap, tapTwice, typeDigits } from '../support/fingers';
import { openApp } from '../support/openApp';
import { keptOnPhone } from '../support/phoneMemory';
import { shareBrowser } from '../support/sharedBrowser';

const NALEDI = '71000001';
/** Where the phone notes payments whose end its customer doesn't know yet. */
const NOTES = 'paymentsUnderWay';

export interface Payment {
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
  /** Tried on each kind of connection: one for the back end does, and one for the mini-app platform. */
  takesAllRoads?: boolean;
  /** The mini-app platform knows no tokens. */
  carriesNoToken?: boolean;
  /** The back end says yes in a mere sentence. */
  endsInWords?: boolean;
}

type End = 'done' | 'refused' | 'unknown';
/** What breaks, what the screen has to say then, and how often the money moves. */
type Case = [breaks: Fault | Fault[] | 'offline' | 'closed' | 'twice' | undefined, end: End, moved: number];

const REFUSED_TOKEN = 'a token is refused although the work is done';
const SENTENCE = 'the answer is a sentence that may mean anything';
const REFUSAL = { status: 400, message: 'CODE:INSUFFICIENT_BALANCE;MESSAGE:Votre solde est insuffisant.' };

const SORRY = { status: 200, body: { message: 'Service indisponible' } };

/** In all of them every answer renews the session's token, and every button is tapped twice. */
const CASES: Readonly<Record<string, Case>> = {
  'all goes well': [undefined, 'done', 1],
  'the same is paid once more': ['twice', 'done', 2],
  'the phone is offline before it sends': ['offline', 'refused', 0],
  'the line is cut before the work is done': ['drop-before', 'unknown', 0],
  'the line is cut while the work is done': ['drop-meanwhile', 'unknown', 1],
  'the line is cut after the work is done': ['drop-after', 'unknown', 1],
  'a gateway loses the answer': [{ status: 504, message: 'Timeout', after: true }, 'unknown', 1],
  [REFUSED_TOKEN]: [[{ status: 401, message: 'CODE:TOKEN_EXPIRED', after: true }], 'done', 1],
  'a no comes with status 200': [{ status: 200, body: REFUSAL }, 'refused', 0],
  [SENTENCE]: [SORRY, 'unknown', 0],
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

/** Every kind of payment is a row in one of the files here, and nothing else. */
export function tryPayments(payments: Readonly<Record<string, Payment>>): void {
  const journeys = Object.entries(payments).flatMap(([name, payment]) =>
    Object.entries(ROADS)
      .filter(([road]) => payment.takesAllRoads || road === 'on one address')
      .map(([road, options]) => [name, road, payment, options] as const),
  );
  test.concurrent.each(journeys)(
    '%s %s: the screen says what the ledger holds',
    // For a dozen payments, one after the other; each of their steps has a limit of its own.
    { timeout: 600_000 },
    async (_name, _road, payment, road) => {
      const cases = casesOf(payment, road);
      const clues: string[] = [];
      const seen = await tryEach(cases, payment, road, clues);
      expect(seen, clues.join('\n')).toEqual(cases);
    },
  );
}

/** With a newer token the app sends a call again: only its id says that it is the same one. */
function casesOf({ carriesNoToken, endsInWords }: Payment, { ignoresCallIds }: Road): Record<string, Case> {
  const cases = { ...CASES };
  if (carriesNoToken || ignoresCallIds) delete cases[REFUSED_TOKEN];
  if (endsInWords) delete cases[SENTENCE];
  return cases;
}

/** `clues` get what the screen has said, and which calls were lost. */
async function tryEach(
  cases: Record<string, Case>,
  payment: Payment,
  road: Road,
  clues: string[],
): Promise<Record<string, Case>> {
  const { ignoresCallIds = false, keepsConnections = false, ...options } = road;
  const sandbox = await startSandbox({ appFolder: process.env.YONDO_BUILD, ...options });
  Object.assign(sandbox.world, { ignoresCallIds, keepsConnections });
  sandbox.world.sessions.renewsAfter = 0;
  // When a payment breaks off over HTTP/2, Chromium at times loses all its network for a moment, other phones' included.
  const browser = options.http2 ? undefined : await shareBrowser();
  const { page, close } = await openApp({ as: NALEDI, sandbox, browser });
  page.on('requestfailed', (request) => clues.push(`${request.url()}: ${request.failure()?.errorText}`));
  const seen: Record<string, Case> = {};
  try {
    for (const [situation, [breaks]] of Object.entries(cases)) {
      clues.push(`${situation}:`);
      seen[situation] = await pay(page, sandbox.world, payment, breaks, clues).catch(async (cause) => {
        const screen = await page.innerText('body');
        throw new Error(`When ${situation}, the screen stays at:\n${screen}\n\n${clues.join('\n')}`, {
          cause,
        });
      });
    }
    expect(namelessServices(sandbox.world)).toEqual([]);
  } finally {
    await close();
    await sandbox.close();
  }
  return seen;
}

/** Those that the customer would find under "Latest transactions" as a code of the back end's, and without an icon. */
function namelessServices({ ledger }: World): string[] {
  return ledger
    .history(NALEDI)
    .filter(({ from, to }) => [from, to].some((purse) => purse.msisdn === NALEDI && isMoneyWallet(purse)))
    .map(({ service }) => service)
    .filter((service) => !serviceInHistory(service));
}

async function pay(
  page: Page,
  world: World,
  payment: Payment,
  breaks: Case[0],
  clues: string[],
): Promise<Case> {
  startAnew(world);
  const earlier = breaks === 'twice' ? (await payOnce(page, world, payment, clues))[1] : 0;
  const [end, moved] = await payOnce(page, world, payment, clues, breaks);
  return [breaks, end, earlier + moved];
}

async function payOnce(
  page: Page,
  world: World,
  { call, count = countMovements, order, agree = 'Continuer', asksNoPin, provesPin, done }: Payment,
  clues: string[],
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
  else if (breaks && breaks !== 'twice') world.faults.set(call, structuredClone(breaks));
  await tapTwice(asksNoPin ? yes : page.getByRole('button', { name: 'OK', exact: true }));
  if (breaks === 'closed') {
    await sees(page, /^(Opération|Paiement) en cours/);
    // Whoever closes the app before the call is out has sent nothing.
    await vi.waitFor(() => expect(count(world)).not.toBe(before), 15_000);
    await page.goto('/home/');
  }
  const end = await readEnd(page, done, clues);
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

async function readEnd(page: Page, done: string, clues: string[]): Promise<End> {
  const again = 'Oui, encore une fois';
  const texts = {
    done,
    unknown: 'nous ne savons pas|Réponse de Corvane',
    refused: 'Rien n’a changé|Aucun argent n’est parti',
    again,
  };
  const any = new RegExp(Object.values(texts).join('|'));
  const text = await page.getByText(any).first().innerText();
  clues.push(text);
  if (text.includes(again)) {
    await tap(page, again);
    await page.getByText(again).waitFor({ state: 'hidden' });
    return readEnd(page, done, clues);
  }
  const [end] = Object.entries(texts).find(([, words]) => new RegExp(words).test(text))!;
  if (end === 'unknown') {
    await page
      .getByRole('button', { name: /^(Fermer|OK)$/ })
      .last()
      .tap();
    // A page that is left before the tap counts has told nobody, and the next start tells it once more.
    await page.getByText(new RegExp(texts.unknown)).first().waitFor({ state: 'hidden' });
  }
  // Nor has one that is left before its words were on the screen.
  await vi.waitFor(async () => expect(await keptOnPhone(page, NOTES)).toEqual([]), 15_000);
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
