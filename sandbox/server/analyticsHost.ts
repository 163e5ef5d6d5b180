import { Hono } from 'hono';
import type { World } from '../world/World';

/** Stands in for the analytics service, which takes whatever it is told. */
export function analyticsHost(world: World): Hono {
  return new Hono().post('/events', async (c) => {
    const { user, ...bundle } = await c.req.json();
    world.trackedEvents.take('analytics', user, bundle);
    return c.json({});
  });
}
