import { readFileSync } from 'node:fs';
import { serveStatic } from '@hono/node-server/serve-static';
import { Hono } from 'hono';
import { kalimba } from '../sounds/kalimba';

const COLOURS = ['#2d7fa8', '#2e8b63', '#b4568f', '#c24e00', '#5b4aa3'];

/** What mini-services show as photos: scenes that came with the app. */
const PHOTOS = ['market', 'baobab', 'concert', 'meerkats', 'evening'];

/**
 * The operator's files. Bank logos are all drawn alike: the first letters of the name on a colour of its own. Names that begin with "missing" have no picture.
 */
export function assetPictures(): Hono {
  const router = new Hono();
  const ownFiles = serveStatic({
    root: 'sandbox',
    rewriteRequestPath: (path) => path.replace(/^.*display/, ''),
  });
  router.get('/films/*', ownFiles);
  router.get('/sounds/kalimba.wav', (c) => c.body(kalimba(), 200, { 'content-type': 'audio/wav' }));
  router.get('/photos/:name', ownFiles, (c) => {
    const photo = c.req.param('name').replace('.jpg', '');
    return PHOTOS.includes(photo) ? c.redirect(`/assets/v1/svg/${photo}.svg`) : c.notFound();
  });
  router.get('/:name{.+}', (c) => {
    const name = c.req.param('name').replace(/\.\w+$/, '');
    if (name.startsWith('missing')) return c.notFound();
    return c.body(name.startsWith('icons/') ? readIcon(name) : drawTile(name), 200, {
      'content-type': 'image/svg+xml',
      'cache-control': 'max-age=259200',
      'access-control-allow-origin': '*',
    });
  });
  return router;
}

/** Like the app's own icons, a sign is lighter where the app is dark. */
const SIGN_COLOURS =
  '<style>svg { color: #b34900 } @media (prefers-color-scheme: dark) { svg { color: #ff6600 } }</style>';

/** The signs of mini-services. */
function readIcon(name: string): string {
  const drawing = readFileSync(`node_modules/ionicons/dist/svg/${name.replace('icons/', '')}.svg`, 'utf8');
  return drawing.replace(/<svg([^>]*)>/, `<svg fill="currentColor"$1>${SIGN_COLOURS}`);
}

function drawTile(name: string): string {
  const letters = name
    .replace(/[^a-z\d]/gi, '')
    .slice(0, 2)
    .toUpperCase();
  const colour = COLOURS[[...name].reduce((sum, letter) => sum + letter.charCodeAt(0), 0) % COLOURS.length];
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 60 60"><rect width="60" height="60" rx="14" fill="${colour}"/><text x="30" y="39" fill="#fff" font-family="sans-serif" font-size="25" font-weight="700" text-anchor="middle">${letters}</text></svg>`;
}
