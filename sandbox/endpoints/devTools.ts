/*
 * Answers whether the session's customer is on a fixed list of numbers.
 */
import { Hono } from 'hono';
import type { ApiEnv } from '../calls/guards';

const DEVELOPERS = ['71000001'];

export function devTools(): Hono<ApiEnv> {
  return new Hono<ApiEnv>().post('/dev-tools/can-activate', (c) =>
    c.json({ message: DEVELOPERS.includes(c.get('session').customer.msisdn) }),
  );
}
