import { Hono } from 'hono';
import type { ApiEnv } from '../calls/guards';
import type { World } from '../world/World';

/** Which versions of the app the operator still serves, and where newer ones are. */
export function versions(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();
  router.get('/common/configs/check-version', (c) => {
    const settings = { BANNED_VERSION: world.bannedVersions, APP_VERSION_ANDROID: '3.4.0' };
    return c.json(Object.entries(settings).map(([key, value]) => ({ key, value, status: 'ACTIVE' })));
  });
  router.get('/common/go-to-store', (c) => c.json({ message: 'https://corvane.example/yondo' }));
  return router;
}
