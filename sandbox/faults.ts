import type { HttpBindings } from '@hono/node-server';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import type { MiddlewareHandler } from 'hono';

export type Fault =
  | { status: number; message?: string }
  /** Never answers. */
  | 'stall'
  /** Does the work, then never answers. */
  | 'stall-after'
  /** Closes the connection without doing the work. */
  | 'drop-before'
  /** Does the work, but the customer never hears of it. */
  | 'drop-after'
  /** Answers as a hotel's sign-in page does: status 200 and no JSON. */
  | 'rubbish';

type Context = Parameters<MiddlewareHandler<{ Bindings: HttpBindings }>>[0];

/** Lets the calls fail whose paths the table names; "*" means all. */
export function faults(table: ReadonlyMap<string, Fault>): MiddlewareHandler<{ Bindings: HttpBindings }> {
  return async (c, next) => {
    const fault = table.get(c.req.path.replace(/^\/api/, '')) ?? table.get('*');
    if (!fault) return next();
    if (typeof fault === 'object') {
      return c.json({ message: fault.message, status: fault.status }, fault.status as 500);
    }
    if (fault === 'rubbish') return c.html('<h1>Wi-Fi</h1>');
    if (fault === 'stall') return new Promise<never>(() => {});
    if (fault === 'drop-after' || fault === 'stall-after') await next();
    if (fault === 'stall-after') return new Promise<never>(() => {});
    return dropConnection(c);
  };
}

function dropConnection(c: Context): Response {
  c.env.incoming.socket.destroy();
  return RESPONSE_ALREADY_SENT;
}
