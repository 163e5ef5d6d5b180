import type { HttpBindings } from '@hono/node-server';
import type { Context, MiddlewareHandler } from 'hono';
import { Refusal, type Texts } from '../world/Refusal';
import type { Session } from '../world/Sessions';
import type { World } from '../world/World';
import { unscramble } from './unscramble';

export interface ApiEnv {
  Bindings: HttpBindings;
  /** Who asks; set for the endpoints of signed-in customers only. */
  Variables: { session: Session };
}

/** The customer's language, as the app names it with each request. */
export function languageOf(c: Context): keyof Texts {
  return c.req.header('__zms_user_language__') === 'en' ? 'en' : 'fr';
}

export function onlyFromTheApp({ secrets }: World): MiddlewareHandler {
  return (c, next) => {
    const device = c.req.header('__zms_terminal_uuid__') ?? '';
    const [start, end] = [device.slice(0, device.length / 2), device.slice(device.length / 2)];
    const apiKey = unscramble(c.req.header('__app_key__') ?? '', start, device, end, secrets.alphabet);
    if (apiKey !== secrets.apiKey) throw NOT_THE_APP;
    return next();
  };
}

export function onlySignedIn(world: World): MiddlewareHandler<ApiEnv> {
  return (c, next) => {
    c.set('session', provenSession(world, tokenOf(c), c.req.header('__msisdn__')));
    return next();
  };
}

/** Anybody can write a number into a header: only its session's token proves who asks. */
export function provenSession(world: World, token: string, msisdn: string | undefined): Session {
  if (!token) throw NOT_SIGNED_IN;
  const session = world.sessions.find(token);
  if (!session) throw SESSION_OVER;
  if (msisdn !== session.customer.msisdn) throw NOT_YOURS;
  return session;
}

/** With whatever answer is next, one that is given a second time included: the tokens of the first time may be over by then. */
export function renewToken(world: World): MiddlewareHandler {
  return async (c, next) => {
    await next();
    const session = world.sessions.find(tokenOf(c));
    const token = session && world.sessions.renew(session);
    if (!token) return;
    for (const [name, value] of Object.entries(tokenHeaders(token))) c.header(name, value);
  };
}

function tokenOf(c: Context): string {
  return c.req.header('authorization')?.replace(/^Bearer /, '') ?? '';
}

export function tokenHeaders(token: string): Record<string, string> {
  return { __set_wuru_token__: token, __wuru_access_refresh_token__: `refresh-${token}` };
}

/**
 * Does a call once, however often it comes: browsers and gateways repeat those whose connection broke. It stands before
 * the sign-in: refused for a session that is over by now, what has been done would be told as not done.
 */
export function onceEach(world: World): MiddlewareHandler {
  return async (c, next) => {
    const id = c.req.header('idempotency-key');
    if (!id || world.ignoresCallIds) return next();
    const customer = c.req.header('__msisdn__') ?? c.req.header('__userid__');
    const call = `${customer} ${id}`;
    const answer = world.answers.get(call) ?? next().then(() => keep(c.res));
    world.answers.set(call, answer);
    c.res = (await answer)();
    // Nothing has been done yet: the app sends it again as soon as it has a newer token.
    if (c.res.status === 401 || c.get('isCallerRefused')) world.answers.delete(call);
  };
}

/** As bytes: what a copy of the answer still had to give would be lost when the answer itself is cleared away. */
async function keep({ status, headers, body }: Response): Promise<() => Response> {
  const bytes = body && (await new Response(body).arrayBuffer());
  return () => new Response(bytes, { status, headers });
}

/** Phones set their clock by this. */
export function tellTime(world: World): MiddlewareHandler {
  return async (c, next) => {
    await next();
    c.header('date', new Date(world.now()).toUTCString());
  };
}

const NOT_THE_APP = new Refusal(
  'UNKNOWN_APP',
  { fr: 'Cette application n’est pas reconnue.', en: 'This app is not recognised.' },
  403,
);
const NOT_SIGNED_IN = new Refusal(
  'NOT_SIGNED_IN',
  { fr: 'Connectez-vous d’abord.', en: 'Please sign in first.' },
  401,
);
const SESSION_OVER = new Refusal(
  'TOKEN_EXPIRED',
  { fr: 'Votre session a expiré.', en: 'Your session has expired.' },
  401,
);
/** For requests in the name of a number that is not the signed-in one. */
export const NOT_YOURS = new Refusal(
  'NOT_YOUR_NUMBER',
  { fr: 'Ce numéro n’est pas le vôtre.', en: 'This number is not yours.' },
  403,
);
