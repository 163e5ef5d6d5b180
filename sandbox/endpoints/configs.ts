/*
 * Serves configuration values as rows of key, text and status, either the whole set or chosen
 * keys. valuesFor picks the set for the caller, rows skips keys that the set lacks, and asText
 * puts each value into the language of the request.
 */
import { type Context, Hono } from 'hono';
import { withSignsKept } from '../../scripts/build/textFiles';
import { type ApiEnv, languageOf } from '../calls/guards';
import { MERCHANT_CONFIGURATION, REMOTE_CONFIGURATION } from '../operator/remoteConfiguration';
import type { Texts } from '../world/Refusal';
import type { World } from '../world/World';

export function configs(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();

  const valuesFor = (c: Context) => {
    // The caller is known by a header here, not by a session. A missing or unknown number gets the
    // general values.
    const asker = world.customers.get(c.req.header('__msisdn__') ?? '');
    return asker?.isMerchant ? MERCHANT_CONFIGURATION : REMOTE_CONFIGURATION;
  };

  router.get('/common/default-app-configs', (c) => {
    const values = valuesFor(c);
    return c.json(rows(values, Object.keys(values), languageOf(c)));
  });
  // Rows follow the order of the comma-separated keys, and a key named twice is answered twice.
  router.get('/configs', (c) =>
    c.json(rows(valuesFor(c), (c.req.query('key') ?? '').split(','), languageOf(c))),
  );
  return router;
}

function rows(values: Readonly<Record<string, unknown>>, keys: string[], language: keyof Texts) {
  return keys
    .filter((key) => key in values)
    .map((key) => ({ key, value: asText(values[key], language), status: 'ACTIVE' }));
}

/** The back end keeps every value as a text. */
function asText(value: unknown, language: keyof Texts): string {
  // A part that has an entry for the language is replaced by that entry; other parts, null
  // included, pass through as they are.
  const spoken = (part: unknown) => {
    const text = (part as Partial<Texts> | null)?.[language];
    return typeof text === 'string' ? withSignsKept(text) : (text ?? part);
  };
  const text = spoken(value);
  // The replacer visits nested parts too, so a title held as { fr, en } inside a larger object
  // comes out as one text. A number such as 5 becomes the text 5.
  return typeof text === 'string' ? text : JSON.stringify(text, (_key, part) => spoken(part));
}
