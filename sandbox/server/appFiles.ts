import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { serveStatic } from '@hono/node-server/serve-static';
import { Hono, type MiddlewareHandler } from 'hono';
import { compress } from 'hono/compress';
import { etag } from 'hono/etag';
import { secureHeaders } from 'hono/secure-headers';
import { getMimeType } from 'hono/utils/mime';
import { menuTexts } from '../miniApps/platform';
import { appSettings, type SharedSecrets } from '../operator/appSettings';

const YEAR = 'public, max-age=31536000, immutable';
/** Each page would otherwise ask again for the icons that the last one has shown. */
const ONE_VISIT = 'public, max-age=600';
const ASK_EACH_TIME = 'no-cache';

/** The built app, as a web server of the operator would hand it out. The back end may have an address of its own. */
export function appFiles(folder: string, secrets: SharedSecrets, backEnd?: string): Hono {
  const files = new Hono();
  const file = (rewriteRequestPath?: (path: string) => string) =>
    serveStatic({
      root: folder,
      rewriteRequestPath,
      onFound: (path, c) => c.header('cache-control', lifetimeOf(path)),
    });
  const secure = secureHeaders(securityFor(backEnd));
  files.use(compress());
  files.get('/assets/:name{[\\w.-]+}', unchangingFile(folder));
  files.use(etag(), async (c, next) => {
    await next();
    // Only pages heed it, and with each of the many small files it would weigh as much as they do. The app's worker asks
    // for the page as for any other file, and serves it as it came.
    const isPage = c.res.headers.get('content-type')?.startsWith('text/html');
    if (isPage && !isOtherPage(folder, c.req.path)) await secure(c, async () => {});
  });
  files.get('/configs/release/prod/app.json', (c) =>
    c.json(appSettings(backEnd ?? new URL(c.req.url).origin, secrets)),
  );
  // The app that is served here has all other texts.
  files.get('/common/translations/:language', (c) =>
    c.json(menuTexts(c.req.param('language') === 'en' ? 'en' : 'fr')),
  );
  files.get('*', file());
  files.get('*', async (c, next) => {
    if (!isPageAddress(c.req.header('accept'))) return next();
    return c.html(readFileSync(join(folder, 'index.html'), 'utf8'), 200, { 'cache-control': ASK_EACH_TIME });
  });
  return files;
}

/** The build puts a hash into the names of what may be kept for ever. */
function isUnchanging(path: string): boolean {
  return /-[\w-]{8}\.(js|css|woff2|svg|png|jpg|webp)$/.test(path);
}

/** A page takes a hundred of them, and nobody asks whether they have changed: they come without a checksum. */
function unchangingFile(folder: string): MiddlewareHandler {
  return async (c, next) => {
    const path = join(folder, c.req.path);
    if (!isUnchanging(path) || !existsSync(path)) return next();
    return c.body(readFileSync(path), 200, {
      'content-type': getMimeType(path) ?? '',
      'cache-control': YEAR,
    });
  };
}

function lifetimeOf(path: string): string {
  if (isUnchanging(path)) return YEAR;
  return /\.(svg|png|jpe?g)$/.test(path) ? ONE_VISIT : ASK_EACH_TIME;
}

/** Pages live in the app. A missing file must stay missing, or the app would take a page for its configuration. */
function isPageAddress(accept = ''): boolean {
  return accept.includes('text/html');
}

/** Laid beside the app, such as the operator's own terms of use. */
function isOtherPage(folder: string, path: string): boolean {
  return path.endsWith('.html') && path !== '/index.html' && existsSync(join(folder, path));
}

/** The checksum of the only script that stands in the page itself, as operators get it. */
const [WELCOME_SUM = ''] =
  /'sha256-[^']+'/.exec(readFileSync(new URL('../../docs/nginx.conf', import.meta.url), 'utf8')) ?? [];

const securityFor = (backEnd = "'self'"): Parameters<typeof secureHeaders>[0] => ({
  contentSecurityPolicy: {
    defaultSrc: ["'self'"],
    scriptSrc: ["'self'", WELCOME_SUM],
    styleSrc: ["'self'", "'unsafe-inline'"],
    imgSrc: ["'self'", backEnd, 'data:', 'blob:', 'https:'],
    mediaSrc: ["'self'", 'blob:', 'https:'],
    connectSrc: ["'self'", backEnd, backEnd.replace('http', 'ws'), 'https:'],
    // Links in a web page that the app shows: these reach the phone, and any other one closes the page.
    frameSrc: 'https: http: data: tel: mailto: sms: whatsapp: tg: viber: geo: market: intent:'.split(' '),
    workerSrc: ["'self'", 'blob:'],
    objectSrc: ["'none'"],
    baseUri: ["'none'"],
    formAction: ["'self'"],
    frameAncestors: ["'none'"],
  },
  // It would lock the browser out of a server that runs on this machine without a certificate.
  strictTransportSecurity: false,
});
