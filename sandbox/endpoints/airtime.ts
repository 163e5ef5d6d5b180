import { Hono } from 'hono';
import type { ApiEnv } from '../guards';
import { AIRTIME } from '../Ledger';
import type { World } from '../World';

const DAY = 24 * 60 * 60 * 1000;

/** What the phone line holds. */
export function airtime(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();

  router.get('/accountState', (c) => {
    const { msisdn } = c.get('session').customer;
    const inDays = (days: number) =>
      new Date(world.now() + days * DAY).toISOString().slice(0, 19).replace('T', ' ');
    const account = (
      accesResCode: string,
      acctResName: string,
      unitType: string,
      balance: number,
      days: number,
    ) => ({
      ballId: `B${accesResCode}`,
      accesResCode,
      acctResName,
      unitType,
      balance: String(balance),
      expDate: inDays(days),
      weight: Number(accesResCode),
    });
    return c.json({
      sousComptesZte: [
        account('0', 'Crédit principal', 'BWP', world.ledger.balance({ msisdn, wallet: AIRTIME }), 60),
        account('1', 'Internet', 'KB', 3_355_443, 12),
        account('2', 'Appels', 'SECONDS', 2700, 12),
        account('3', 'SMS', 'QUANTITY', 48, 12),
      ],
      emergencyCredit: '0',
      accountType: 'PREPAID',
    });
  });

  return router;
}
