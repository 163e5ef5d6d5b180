import { Hono } from 'hono';
import type { ApiEnv } from '../guards';
import { REMOTE_CONFIGURATION } from '../remoteConfiguration';

export function configs(): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();
  router.get('/common/default-app-configs', (c) => c.json(rows(Object.keys(REMOTE_CONFIGURATION))));
  router.get('/configs', (c) => c.json(rows((c.req.query('key') ?? '').split(','))));
  return router;
}

function rows(keys: string[]) {
  return keys
    .filter((key) => key in REMOTE_CONFIGURATION)
    .map((key) => ({ key, value: asText(REMOTE_CONFIGURATION[key]), status: 'ACTIVE' }));
}

/** The back end keeps every value as a text. */
function asText(value: unknown): string {
  return typeof value === 'string' ? value : JSON.stringify(value);
}
