import { Hono } from 'hono';
import { etag } from 'hono/etag';
import { withSignsKept } from '../../scripts/build/textFiles';
import { onceEach, provenSession, tellTime } from '../calls/guards';
import { Refusal } from '../world/Refusal';
import type { World } from '../world/World';
import { allPieces } from './allPieces/allPieces';
import { electricity } from './bills/electricity';
import { water } from './bills/water';
import type { MiniApp, MiniPage } from './MiniApp';
import { lastLook } from './paying';
import { report } from './report/report';
import { schoolFees } from './schoolFees/schoolFees';
import { television } from './television';
import { townGuide } from './townGuide/townGuide';

/** What the operator has published. Add yours here. */
export const APPS: readonly MiniApp[] = [
  schoolFees,
  electricity,
  water,
  report,
  townGuide,
  television,
  allPieces,
];
/** Pages that any service may open. */
const SHARED: readonly MiniPage[] = [lastLook];
let published = APPS;

/** From now on these take their place. */
export function publish(apps: readonly MiniApp[]): void {
  published = apps;
}

interface PlatformEnv {
  /** Told within an answer that is a 200 all the same. */
  Variables: { isCallerRefused: boolean };
}

/** The operator's mini-app platform: what pages there are, and what their scripts can ask for. */
export function miniAppPlatform(world: World): Hono<PlatformEnv> {
  const { id, secret } = world.secrets.uid;
  const router = new Hono<PlatformEnv>();
  router.use(
    tellTime(world),
    async (c, next) => {
      const { req } = c;
      if (req.header('__appid__') !== id || req.header('__appsecret__') !== secret) {
        return c.json({ message: 'Unknown app' }, 403);
      }
      const body = req.method === 'POST' ? await req.text() : '';
      const { searchParams, pathname } = new URL(req.url);
      const path = pathname.replace(/^.*\/api\/v1\/c/, '');
      world.platformCalls.push({ path, dna: searchParams.get('dna'), headers: req.header(), body });
      return next();
    },
    onceEach(world),
  );

  // Phones keep what they read, and ask whether it has changed.
  router.get('*', etag());
  const app = `/api/v1/c/apps/${id}`;
  router.get(`${app}/services`, (c) => c.json(published.map(recordOf)));
  router.get(`${app}/libs`, (c) => c.json(SHARED.map(recordOf)));
  router.get(`${app}/info`, (c) =>
    c.json({ id, version: '1', build: 1, title: 'Yondo', description: '', translation: '{}' }),
  );
  router.get(`${app}/services/:code`, (c) => {
    const pages = [...published.flatMap((app) => [app, ...(app.pages ?? [])]), ...SHARED];
    const page = pages.find(({ code }) => code === c.req.param('code'));
    return page ? c.json(recordOf(page)) : c.notFound();
  });
  router.get(`${app}/:code/pages`, (c) => {
    const owner = published.find(({ code }) => code === c.req.param('code'));
    return c.json((owner?.pages ?? []).map(recordOf));
  });
  router.post(`${app}/exec/:group/:action`, async (c) => {
    const name = `${c.req.param('group')}.${c.req.param('action')}`;
    const owner = published.find(({ functions = {} }) => name in functions);
    const msisdn = c.req.header('__userid__') ?? '';
    if (!owner) return c.json({ status: 'FAILED', httpCode: 404, message: `${name}?` });
    try {
      if (msisdn) provenSession(world, c.req.header('__wuru_access_token__') ?? '', msisdn);
      const body = await c.req.json().catch(() => ({}));
      const data = await owner.functions![name]!(body, { world, msisdn, app: owner });
      return c.json({ status: 'OK', httpCode: 200, data, message: '' });
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
      c.set('isCallerRefused', error.status === 401);
      return c.json({
        status: 'FAILED',
        httpCode: error.status,
        message: error.texts,
        data: { code: error.code },
      });
    }
  });
  router.post('/api/v1/c/reports/:app/pages/views', (c) => c.json({}));
  return router;
}

/** What menus call the services. */
export function menuTexts(language: 'fr' | 'en'): object {
  return { UID: Object.fromEntries(published.map(({ code, title }) => [code, title[language]])) };
}

function recordOf(page: MiniPage & Partial<MiniApp>): Record<string, unknown> {
  const { code, name, screen, init, tag, icon, weight, texts = {} } = page;
  return {
    code,
    name,
    version: '1.0.0',
    build: 1,
    updatedAt: '2026-01-01T00:00:00Z',
    uiData: JSON.stringify(screen),
    init,
    tag,
    icon,
    weight,
    translation: JSON.stringify({ fr: textsIn('fr', texts), en: textsIn('en', texts) }),
  };
}

function textsIn(language: 'fr' | 'en', texts: NonNullable<MiniPage['texts']>): Record<string, string> {
  return Object.fromEntries(Object.entries(texts).map(([key, text]) => [key, withSignsKept(text[language])]));
}
