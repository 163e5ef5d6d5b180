import type { Readable } from 'node:stream';
import { finished } from 'node:stream/promises';
import type { Http2Bindings, HttpBindings } from '@hono/node-server';
import type { MiddlewareHandler } from 'hono';
import { cors } from 'hono/cors';
import type { World } from '../world/World';

/**
 * When a connection that was kept open breaks, browsers send its request again by themselves, a payment too. So over
 * HTTP/1.1 none is kept after a POST or a call with an id of its own, nor after any request of an app that comes from
 * another address, since browsers let those share theirs. They name the origin with exactly these. (Over HTTP/2 the app
 * sends money in another way.)
 */
export function closeConnections(
  world: World,
): MiddlewareHandler<{ Bindings: HttpBindings | Http2Bindings }> {
  return async (c, next) => {
    await next();
    const mustEnd = c.req.header('origin') || c.req.header('idempotency-key');
    const isKept = c.env.incoming.httpVersionMajor > 1 || world.keepsConnections;
    if (!mustEnd || isKept) return;
    await hearOut(c.env.incoming);
    c.header('connection', 'close');
  };
}

/** Closed in the middle of a request, such as one with photos, a connection takes the answer along. */
async function hearOut(request: Readable): Promise<void> {
  if (!request.destroyed) await finished(request.resume()).catch(() => {});
}

const allowTimings: MiddlewareHandler = async (c, next) => {
  await next();
  c.header('timing-allow-origin', '*');
};

/** What browsers want to hear before an app from another address may ask, and see all of the answer. */
export const allowOtherAddresses = [
  allowTimings,
  cors({
    origin: '*',
    exposeHeaders: ['Date', '__set_wuru_token__', '__wuru_access_refresh_token__'],
    maxAge: 7200,
  }),
] as const;
