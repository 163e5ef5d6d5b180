/*
 * Serves small square flags as SVG, found by the country code in the address. The table of
 * drawings is put together once, when the module loads: helpers turn colours into path elements,
 * and further shapes are joined on behind them. SVG paints in the order of the text, so bands come
 * first and whatever lies on them after. A request only wraps a finished drawing.
 */
import { Hono } from 'hono';

/**
 * In units of the drawing, not pixels. Shapes written out by hand in the table, with their `v60`
 * and centres at 30, count on this number too.
 */
const SIZE = 60;

/** Bands from top to bottom, each with its share of the height. */
function bands(...rows: [colour: string, share: number][]): string {
  // Shares are weights: those of `bw` add up to 9 + 1 + 4 + 1 + 9 = 24, so its bands are 22.5,
  // 2.5, 10, 2.5 and 22.5 units high.
  const total = rows.reduce((sum, [, share]) => sum + share, 0);
  let top = 0;
  return rows
    .map(([colour, share]) => {
      const height = (SIZE * share) / total;
      const band = `<path fill="#${colour}" d="M0 ${top}h${SIZE}v${height}H0z"/>`;
      // Moves on only once the band is written, since each starts where the one before it ended.
      top += height;
      return band;
    })
    .join('');
}

/** Bands from left to right, all as wide as each other. */
function pales(...colours: string[]): string {
  const width = SIZE / colours.length;
  return colours
    .map(
      (colour, index) =>
        `<path fill="#${colour}" d="M${index * width} 0h${width}v${SIZE}H${index * width}z"/>`,
    )
    .join('');
}

/**
 * The path is drawn around its own zero point, so `x` and `y` place the middle of the star; its
 * tip is 9 units higher.
 */
const star = (colour: string, x: number, y: number) =>
  `<path fill="#${colour}" transform="translate(${x} ${y})" d="m0-9 2 6.2h6.5L3.3 1.1l2 6.2L0 3.400l-5.300 3.900 2-6.2-5.200-3.900H-2z"/>`;

/** The countries that the app knows by name or sends money to, simple enough for a picture of 20 pixels. */
const FLAGS: Readonly<Record<string, string>> = {
  bf: bands(['ef2b2d', 1], ['009e49', 1]) + star('fcd116', 30, 30),
  bw: bands(['75aadb', 9], ['fff', 1], ['000', 4], ['fff', 1], ['75aadb', 9]),
  ci: pales('f77f00', 'fff', '009e60'),
  fr: pales('002395', 'fff', 'ed2939'),
  gh: bands(['ce1126', 1], ['fcd116', 1], ['006b3f', 1]) + star('000', 30, 30),
  gn: pales('ce1126', 'fcd116', '009460'),
  gw: `${bands(['fcd116', 1], ['009e49', 1])}<path fill="#ce1126" d="M0 0h22v60H0z"/>${star('000', 11, 30)}`,
  ke: `${bands(['000', 6], ['fff', 1], ['b00', 6], ['fff', 1], ['060', 6])}<ellipse fill="#b00" stroke="#000" stroke-width="3" cx="30" cy="30" rx="7" ry="14"/>`,
  ml: pales('14b53a', 'fcd116', 'ce1126'),
  mw: `${bands(['000', 1], ['ce1126', 1], ['339e35', 1])}<path fill="#ce1126" d="M18 20a12 12 0 0 1 24 0z"/>`,
  ne: `${bands(['e05206', 1], ['fff', 1], ['0db02b', 1])}<circle fill="#e05206" cx="30" cy="30" r="8"/>`,
  ng: `${bands(['fff', 1])}<path fill="#008751" d="M0 0h20v60H0zM40 0h20v60H40z"/>`,
  sn: pales('00853f', 'fdef42', 'e31b23') + star('00853f', 30, 30),
  tg: `${bands(['006a4e', 1], ['ffce00', 1], ['006a4e', 1], ['ffce00', 1], ['006a4e', 1])}<path fill="#d21034" d="M0 0h36v36H0z"/>${star('fff', 18, 18)}`,
  tz: `${bands(['00a3dd', 1])}<path fill="#1eb53a" d="M0 0h60L0 60z"/><path stroke="#fcd116" stroke-width="20" d="M0 60 60 0"/><path stroke="#000" stroke-width="14" d="M0 60 60 0"/>`,
  ug: `${bands(['000', 1], ['fcdc04', 1], ['d90000', 1], ['000', 1], ['fcdc04', 1], ['d90000', 1])}<circle fill="#fff" cx="30" cy="30" r="9"/>`,
  zm: `${bands(['198a00', 1])}<path fill="#de2010" d="M33 22h9v38h-9z"/><path fill="#000" d="M42 22h9v38h-9z"/><path fill="#ef7d00" d="M51 22h9v38h-9zM36 10h21v5H36z"/>`,
  zw: `${bands(['319208', 1], ['ffd200', 1], ['de2010', 1], ['000', 1], ['de2010', 1], ['ffd200', 1], ['319208', 1])}<path fill="#fff" stroke="#000" stroke-width="2" d="m-1-1 32 31L-1 61z"/>${star('de2010', 10, 30)}`,
};

export function flags(): Hono {
  const router = new Hono();
  router.get('/1x1/:file', (c) => {
    // `bw.svg` and plain `bw` both find the key `bw`. `BW.svg` ends in a 404, as the keys are in
    // small letters.
    const drawing = FLAGS[c.req.param('file').replace(/\.svg$/, '')];
    if (!drawing) return c.notFound();
    const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${SIZE} ${SIZE}">${drawing}</svg>`;
    return c.body(svg, 200, { 'content-type': 'image/svg+xml', 'cache-control': 'max-age=86400' });
  });
  return router;
}
