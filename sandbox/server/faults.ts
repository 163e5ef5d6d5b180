import type { Http2Bindings, HttpBindings } from '@hono/node-server';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import type { Context, MiddlewareHandler } from 'hono';

export type Fault =
  /** Answers with this in place of the back end; with `after`, once it has done the work. */
  | { status: number; message?: string; body?: unknown; after?: boolean }
  /** Never answers. */
  | 'stall'
  /** Does the work, then never answers. */
  | 'stall-after'
  /** Closes the connection without doing the work. */
  | 'drop-before'
  /** Closes the connection, then does the work. */
  | 'drop-meanwhile'
  /** Does the work, but the customer never hears of it. */
  | 'drop-after'
  /** Answers as a hotel's sign-in page does: status 200 and no JSON. */
  | 'rubbish';

/** By path; "*" means all. In a list, each is for one call; after the last, all goes well again. */
export type Faults = Map<string, Fault | Fault[]>;

type Env = { Bindings: HttpBindings | Http2Bindings };

export function faults(planned: Faults): MiddlewareHandler<Env> {
  return async (c, next) => {
    const plan = planned.get(c.req.path.replace(/^\/api/, '')) ?? planned.get('*');
    const fault = Array.isArray(plan) ? plan.shift() : plan;
    if (!fault) return next();
    if (typeof fault === 'object') return answerWith(fault, c, next);
    if (fault === 'rubbish') return c.html('<h1>Wi-Fi</h1>');
    if (fault === 'stall') return new Promise<never>(() => {});
    if (fault === 'drop-meanwhile') {
      await c.req.text();
      dropConnection(c);
    }
    if (fault !== 'drop-before') await next();
    if (fault === 'stall-after') return new Promise<never>(() => {});
    return dropConnection(c);
  };
}

async function answerWith(
  { status, message, body = { message, status }, after }: Extract<Fault, object>,
  c: Context,
  next: () => Promise<void>,
): Promise<void> {
  if (after) await next();
  c.res = c.json(body, status as 500);
}

function dropConnection({ env: { incoming } }: Context<Env>): Response {
  const connection = 'stream' in incoming ? incoming.stream.session : incoming.socket;
  connection?.destroy();
  return RESPONSE_ALREADY_SENT;
}
