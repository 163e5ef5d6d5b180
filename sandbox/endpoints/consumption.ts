/*
 * Reports what a line holds and how much data its phone has used. Money and allowances come from
 * different places in the world object, but both pass through account, which gives them one form
 * with balances and end dates as text. Use is broken down by application, with totals added up
 * from the same rows.
 */
import { Hono } from 'hono';
import type { ApiEnv } from '../calls/guards';
import { RESOURCES } from '../world/Allowances';
import { AIRTIME, BONUSES } from '../world/Ledger';
import { owedBy } from '../world/loans';
import { applicationsWithin } from '../world/phoneUse';
import type { World } from '../world/World';

/**
 * In milliseconds, like world.now(). The two spans below are in days and must be multiplied by
 * this.
 */
const DAY = 24 * 60 * 60 * 1000;
const AIRTIME_LASTS = 60;
const BONUSES_LAST = 30;
/** The back end writes Botswana's time, without saying so. */
const HOME_ZONE_MS = 2 * 60 * 60 * 1000;

/** What lines hold, and what phones have used. */
export function consumption(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();

  router.get('/accountState', (c) => {
    const { msisdn } = c.get('session').customer;
    const credit = world.ledger.balance({ msisdn, wallet: AIRTIME });
    // The end is counted from the moment of the request, so it is 30 days ahead each time.
    const bonuses = BONUSES.map(({ code, name, wallet }) =>
      account(code, name, 'BWP', world.ledger.balance({ msisdn, wallet }), world.now() + BONUSES_LAST * DAY),
    );
    // Empty bonuses are left out, while the main credit is listed even at zero. The filter
    // compares with the text '0' because account has already turned the balance into a string.
    return c.json({
      sousComptesZte: [
        account('0', 'Crédit principal', 'BWP', credit, world.now() + AIRTIME_LASTS * DAY),
        ...allowanceAccounts(world, msisdn),
        ...bonuses.filter(({ balance }) => balance !== '0'),
      ],
      emergencyCredit: String(owedBy(world, msisdn)),
      accountType: 'PREPAID',
    });
  });

  router.get('/line-account-state', (c) => {
    // The line comes from the query here, not from the session.
    const { number } = world.box(c.req.query('msisdn') ?? '');
    return c.json({ sousComptesZte: allowanceAccounts(world, number), accountType: 'BOX' });
  });

  router.get('/details/account-state', (c) => {
    const { msisdn } = c.get('session').customer;
    const [start = 0, end = 0] = ['startDate', 'endDate'].map((name) => Date.parse(c.req.query(name) ?? ''));
    const usesData = world.allowances.of(msisdn).some(({ resource }) => resource === 'data');
    // An end in the future is cut to now: a range from 10:00 to 18:00, asked for at 12:00, covers
    // two hours. Only the length of the range is handed on, not where it lies. A line without a
    // data allowance gets an empty list, and so totals of 0.
    const used = usesData ? applicationsWithin(Math.min(end, world.now()) - start) : [];
    const sum = (of: 'kilobytes' | 'seconds') => used.reduce((total, each) => total + each[of], 0);
    return c.json({
      resultatSelunaFTPSession: { resultatRequete: 0, tableSelunaFTPSessions: [] },
      consosParApp: {
        consosTotal: sum('kilobytes'),
        listConsosParApp: used.map(({ application, kilobytes }) => ({ application, consos: kilobytes })),
      },
      durationParApp: {
        durationTotal: sum('seconds'),
        listDurationParApp: used.map(({ application, seconds }) => ({ application, tempsEcoule: seconds })),
      },
      totalDataConsumed: sum('kilobytes'),
    });
  });

  return router;
}

function allowanceAccounts(world: World, number: string) {
  return world.allowances.of(number).map(({ resource, left, expires }) => {
    const { code, name, unitType } = RESOURCES[resource];
    return account(code, name, unitType, left, expires);
  });
}

/**
 * The code must be numeric text, as weight is made from it. toISOString writes UTC, so the zone's
 * two hours are added first: 22:30 UTC reads 00:30 on the next day. The slice then drops the
 * milliseconds and the Z.
 */
function account(code: string, name: string, unitType: string, balance: number, expires: number) {
  return {
    ballId: `B${code}`,
    accesResCode: code,
    acctResName: name,
    unitType,
    balance: String(balance),
    expDate: new Date(expires + HOME_ZONE_MS).toISOString().slice(0, 19).replace('T', ' '),
    weight: Number(code),
  };
}
