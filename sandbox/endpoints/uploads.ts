import { Hono } from 'hono';
import type { ApiEnv } from '../calls/guards';
import type { World } from '../world/World';

/** Takes files of customers; whoever has sent one gets a number to refer to it. */
export function uploads(world: World): Hono<ApiEnv> {
  return new Hono<ApiEnv>().post('/uploads', async (c) => {
    const files = Object.values(await c.req.parseBody()).filter((part) => part instanceof File);
    for (const { name, size } of files) world.uploads.push({ name, size });
    return c.text(`U${world.uploads.length}`);
  });
}
