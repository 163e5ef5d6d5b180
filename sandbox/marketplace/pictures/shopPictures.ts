/*
 * Serves the shop's pictures as SVG and builds the addresses that lead to them. The two halves
 * must agree: whatever an address puts into its path and query, a route here reads back and hands
 * to the drawing functions. No picture is kept on the server; clients may keep theirs for a day.
 */
import { Hono } from 'hono';
import type { Texts } from '../../world/Refusal';
import { DEPARTMENTS, type Department } from '../products';
import { drawBanner, drawPicture, type Ground, type PictureOrder } from './drawPicture';

const FOLDER = '/v1/shop';

/** The shop's pictures are drawn when somebody looks at them. Their addresses say what to draw. */
export function shopPictures(): Hono {
  const router = new Hono();
  router.use(async (c, next) => {
    await next();
    c.header('content-type', 'image/svg+xml');
    c.header('cache-control', 'max-age=86400');
  });

  router.get('/banners/:department/:language', (c) => {
    const { banner, drawing } = DEPARTMENTS.find(({ id }) => String(id) === c.req.param('department'))!;
    const [title, line] = banner[c.req.param('language') as keyof Texts];
    return c.body(drawBanner({ title, line, drawing, colours: banner.colours }));
  });

  // The pattern admits lowercase letters and hyphens only, as in "t-shirt", and the name then
  // becomes that of a file. A drawing with a digit in its name would not be found.
  router.get('/:ground/:drawing{[a-z-]+}', (c) => {
    const { colour, wide } = c.req.query();
    const { ground, drawing } = c.req.param();
    // The presence of `wide` decides, not its value.
    return c.body(drawPicture({ drawing, ground: ground as Ground, colour, isWide: wide !== undefined }));
  });

  return router;
}

export function pictureAddress({ drawing, ground, colour, isWide }: PictureOrder): string {
  // URLSearchParams also escapes the colour: "#ff6600" becomes "%23ff6600", where a bare "#" would
  // cut the address off.
  const query = new URLSearchParams({ ...(colour && { colour }), ...(isWide && { wide: '' }) });
  return `${FOLDER}/${ground}/${drawing}?${query}`;
}

export function bannerAddress({ id }: Department, language: keyof Texts): string {
  return `${FOLDER}/banners/${id}/${language}`;
}
