import { Hono } from 'hono';
import { RESOURCES } from '../Allowances';
import type { ApiEnv } from '../guards';
import { AIRTIME } from '../Ledger';
import { owedBy } from '../loans';
import type { World } from '../World';

const DAY = 24 * 60 * 60 * 1000;
const AIRTIME_LASTS = 60;

/** What the phone line holds. */
export function airtime(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();

  router.get('/accountState', (c) => {
    const { msisdn } = c.get('session').customer;
    const account = (code: string, name: string, unitType: string, balance: number, expires: number) => ({
      ballId: `B${code}`,
      accesResCode: code,
      acctResName: name,
      unitType,
      balance: String(balance),
      expDate: new Date(expires).toISOString().slice(0, 19).replace('T', ' '),
      weight: Number(code),
    });
    const credit = world.ledger.balance({ msisdn, wallet: AIRTIME });
    return c.json({
      sousComptesZte: [
        account('0', 'Crédit principal', 'BWP', credit, world.now() + AIRTIME_LASTS * DAY),
        ...world.allowances.of(msisdn).map(({ resource, left, expires }) => {
          const { code, name, unitType } = RESOURCES[resource];
          return account(code, name, unitType, left, expires);
        }),
      ],
      emergencyCredit: String(owedBy(world, msisdn)),
      accountType: 'PREPAID',
    });
  });

  return router;
}
