import type { Page } from 'playwright-core';
import { startSandbox } from '../../sandbox/startSandbox';
import type { World } from '../../sandbox/world/World';
import { openWithPin, sees, tap, typeSentCode } from '../../tests/support/fingers';
import { openApp } from '../../tests/support/openApp';
import type { BenchRow } from './BenchRow';
import { farLine } from './farLine';

/**
 * How often the line is crossed, one time after the other, and KB each way. None of it depends on the machine. The look
 * for a new release, 25 KB, falls into the first few seconds after a start.
 */
interface Budget {
  roundTrips?: number;
  down: number;
  up: number;
}

interface Journey {
  /** Who has signed in on an earlier day. */
  as?: string;
  /** Leads to where the customer begins to wait. */
  begin?: (page: Page, world: World) => Promise<unknown>;
  /** Until the customer has what they wanted. */
  go: (page: Page) => Promise<unknown>;
  budget: Budget;
}

const NALEDI = '71000001';
/** Milliseconds. What a journey takes longer on the second line is spent on the way: the rest is the machine's. */
const NEAR = 300;
const FAR = 1300;
/** Whatever else the machine does can only add. */
const TRIES = 2;
/** As many round trips as fit into what people take to type. */
const TYPING = 4;
const QUIET_MS = 3000;
const DAYS = 2;

const JOURNEYS: Readonly<Record<string, Journey>> = {
  'A start, with all that follows by itself': {
    as: NALEDI,
    go: async (page) => {
      await page.goto('/');
      await page.waitForLoadState('networkidle');
      await page.waitForTimeout(QUIET_MS);
    },
    budget: { down: 50, up: 65 },
  },
  'A start, then at once the balance': {
    as: NALEDI,
    go: async (page) => {
      await page.goto('/');
      await showBalance(page);
      await openWithPin(page);
      await seesBalance(page);
    },
    budget: { roundTrips: 3, down: 50, up: 65 },
  },
  'The balance, from OK': {
    as: NALEDI,
    begin: async (page) => {
      await showBalance(page);
      await padIsThere(page);
    },
    go: async (page) => {
      await openWithPin(page);
      await seesBalance(page);
    },
    budget: { roundTrips: 1, down: 30, up: 12 },
  },
  'A sign-in, until its code can be typed': {
    begin: async (page) => {
      await tap(page, 'Se connecter');
      await page.getByLabel('Numéro Corvane').fill(NALEDI);
    },
    go: async (page) => {
      await tap(page, 'Se connecter');
      await page.getByLabel('Code reçu par SMS').waitFor();
    },
    budget: { roundTrips: 1, down: 2, up: 2 },
  },
  'A sign-in, from its code to home': {
    begin: async (page, world) => {
      await tap(page, 'Se connecter');
      await page.getByLabel('Numéro Corvane').fill(NALEDI);
      await tap(page, 'Se connecter');
      await typeSentCode(page, world, NALEDI);
    },
    go: async (page) => {
      await tap(page, 'Se connecter');
      await sees(page, 'Bonjour Naledi');
    },
    budget: { roundTrips: 2, down: 10, up: 20 },
  },
  'A payment, from OK to the receipt': {
    as: NALEDI,
    begin: async (page) => {
      await page.goto('/zmy/transfert/from-wallet/?to=%2B26771000002&amount=100');
      await sees(page, 'Thabo Moeti');
      await tap(page, 'Continuer');
      await tap(page.getByRole('dialog'), 'Continuer');
      await padIsThere(page);
    },
    go: async (page) => {
      await openWithPin(page);
      await sees(page, 'Argent envoyé');
    },
    budget: { roundTrips: 1, down: 6, up: 12 },
  },
  'An article, until the cart has it': {
    as: NALEDI,
    begin: async (page) => {
      await tap(page, 'Boutique');
      await page
        .getByRole('button', { name: /^Letlapa 5/ })
        .first()
        .tap();
      await page.getByRole('button', { name: 'Ajouter au panier' }).waitFor();
    },
    go: async (page) => {
      await tap(page, 'Ajouter au panier');
      await sees(page, 'Ajouté au panier');
    },
    budget: { roundTrips: 2, down: 4, up: 8 },
  },
};

/** What customers wait for on a weak network. */
export async function benchJourneys(): Promise<BenchRow[]> {
  const rows: BenchRow[] = [];
  for (const [name, { budget, ...journey }] of Object.entries(JOURNEYS)) {
    const [near, far] = await Promise.all([NEAR, FAR].map((distance) => quickest(journey, distance)));
    const roundTrips = Math.round((far!.took - near!.took) / (FAR - NEAR));
    const { down, up } = near!;
    rows.push({
      name,
      value: told({ down, up, roundTrips: budget.roundTrips && roundTrips }),
      budget: told(budget),
      ok: roundTrips <= (budget.roundTrips ?? Infinity) && down <= budget.down && up <= budget.up,
    });
  }
  return rows;
}

function told({ roundTrips, down, up }: Budget): string {
  return `${roundTrips ? `${roundTrips} × there and back, ` : ''}${Math.ceil(down)} KB down, ${Math.ceil(up)} up`;
}

type Travel = Record<'took' | 'down' | 'up', number>;

async function quickest(journey: Omit<Journey, 'budget'>, roundTrip: number): Promise<Travel> {
  const travels = await Promise.all(Array.from({ length: TRIES }, () => travel(journey, roundTrip)));
  return travels.reduce((a, b) => (a.took < b.took ? a : b));
}

async function travel({ as, begin, go }: Omit<Journey, 'budget'>, roundTrip: number): Promise<Travel> {
  const sandbox = await startSandbox({ appFolder: process.env.YONDO_BUILD, http2: true });
  const line = farLine(sandbox.url);
  const { page, close } = await openApp({
    sandbox: { ...sandbox, url: line.url },
    as,
    isInstalled: true,
    isFar: true,
  });
  try {
    // What comes after a first visit, or a sign-in, is no part of the journey: the phone has been in use for some days.
    for (let day = 0; day < DAYS; day++) {
      if (day) await page.reload();
      // The phone has the whole app from then on.
      await page.evaluate(async () => void (await navigator.serviceWorker.ready));
      await page.waitForLoadState('networkidle');
      await page.waitForTimeout(QUIET_MS);
    }
    // Whoever takes the phone out of the pocket finds no connection open.
    line.hangUp();
    line.roundTrip = roundTrip;
    await begin?.(page, sandbox.world);
    if (begin) await page.waitForTimeout(roundTrip * TYPING);
    const { down, up } = line.traffic;
    const start = Date.now();
    await go(page);
    const took = Date.now() - start;
    return { took, down: (line.traffic.down - down) / 1024, up: (line.traffic.up - up) / 1024 };
  } finally {
    await close();
    line.close();
    await sandbox.close();
  }
}

const showBalance = (page: Page) => tap(page, 'Afficher le solde : Corvane Money');
const seesBalance = (page: Page) => sees(page, /^2\s217,60\sP$/);
const padIsThere = (page: Page) => page.getByRole('dialog').getByRole('button', { name: 'OK' }).waitFor();
