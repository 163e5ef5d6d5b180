import { Hono } from 'hono';
import type { ApiEnv } from '../guards';

/** Which versions of the app the operator still serves, and where newer ones are. */
export function versions(): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();
  const settings = { BANNED_VERSION: '1.0.0-*;2.0.0-*', APP_VERSION_ANDROID: '3.4.0' };
  router.get('/common/configs/check-version', (c) =>
    c.json(Object.entries(settings).map(([key, value]) => ({ key, value, status: 'ACTIVE' }))),
  );
  router.get('/common/go-to-store', (c) => c.json({ message: 'https://corvane.example/yondo' }));
  return router;
}
