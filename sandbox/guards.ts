import type { HttpBindings } from '@hono/node-server';
import type { Context, MiddlewareHandler } from 'hono';
import { APP_API_KEY } from './appSettings';
import { Refusal, type Texts } from './Refusal';
import { unscramble } from './unscramble';
import type { Session, World } from './World';

export interface ApiEnv {
  Bindings: HttpBindings;
  /** Who asks; set for the endpoints of signed-in customers only. */
  Variables: { session: Session };
}

/** The customer's language, as the app names it with each request. */
export function languageOf(c: Context): keyof Texts {
  return c.req.header('__zms_user_language__') === 'en' ? 'en' : 'fr';
}

export const onlyFromTheApp: MiddlewareHandler = (c, next) => {
  const device = c.req.header('__zms_terminal_uuid__') ?? '';
  const middle = Math.floor(device.length / 2);
  const proof = c.req.header('__app_key__') ?? '';
  const apiKey = unscramble(proof, device.slice(0, middle), device, device.slice(middle));
  if (apiKey !== APP_API_KEY) throw NOT_THE_APP;
  return next();
};

export function onlySignedIn(world: World): MiddlewareHandler<ApiEnv> {
  return (c, next) => {
    const token = c.req.header('authorization')?.replace(/^Bearer /, '');
    if (!token) throw NOT_SIGNED_IN;
    const session = world.sessions.get(token);
    if (!session) throw SESSION_OVER;
    if (c.req.header('__msisdn__') !== session.customer.msisdn) throw NOT_YOURS;
    c.set('session', session);
    return next();
  };
}

/** Phones set their clock by this. */
export function tellTime(world: World): MiddlewareHandler {
  return async (c, next) => {
    await next();
    c.header('date', new Date(world.now()).toUTCString());
  };
}

/**
 * When a connection that was kept open breaks, browsers send its request again by themselves. For money the app starts
 * with a new one; the next payment would find this one still open.
 */
export const closeConnection: MiddlewareHandler = async (c, next) => {
  await next();
  c.header('connection', 'close');
};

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
