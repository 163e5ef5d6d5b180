import { Hono } from 'hono';
import type { ApiEnv } from '../calls/guards';

export function tracking(): Hono<ApiEnv> {
  return new Hono<ApiEnv>().post('/external/save-log', (c) => c.json({ message: 'OK' }));
}
