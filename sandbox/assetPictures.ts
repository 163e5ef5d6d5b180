import { Hono } from 'hono';

const COLOURS = ['#2d7fa8', '#2e8b63', '#b4568f', '#c24e00', '#5b4aa3'];

/**
 * Bank logos and service icons, all drawn alike: the first letters of the name on a colour of its own. Names that begin
 * with "missing" have no picture.
 */
export function assetPictures(): Hono {
  const router = new Hono();
  router.get('/:name{.+}', (c) => {
    const name = c.req.param('name').replace(/\.\w+$/, '');
    if (name.startsWith('missing')) return c.notFound();
    return c.body(drawTile(name), 200, {
      'content-type': 'image/svg+xml',
      'cache-control': 'max-age=259200',
      'access-control-allow-origin': '*',
    });
  });
  return router;
}

function drawTile(name: string): string {
  const letters = name
    .replace(/[^a-z\d]/gi, '')
    .slice(0, 2)
    .toUpperCase();
  const colour = COLOURS[[...name].reduce((sum, letter) => sum + letter.charCodeAt(0), 0) % COLOURS.length];
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 60 60"><rect width="60" height="60" rx="14" fill="${colour}"/><text x="30" y="39" fill="#fff" font-family="sans-serif" font-size="25" font-weight="700" text-anchor="middle">${letters}</text></svg>`;
}
