import { readFile } from 'node:fs/promises';
import { Hono } from 'hono';

/** A film of its own for each: three pieces of two seconds, whose last picture leads to the first. */
const FILMS = ['concert', 'match'] as const;

export type LiveFilm = (typeof FILMS)[number];

const PIECES = 3;
const PIECE_MS = 2000;
const KEPT = 5;

/** Streams that never end. The clock numbers their pieces, so nothing runs while nobody watches. */
export function liveStreams(): Hono {
  const router = new Hono().basePath(`/:film{${FILMS.join('|')}}`);

  router.get('/live.m3u8', (c) =>
    c.body(playlistAt(Date.now()), 200, {
      'content-type': 'application/vnd.apple.mpegurl',
      'cache-control': 'no-store',
    }),
  );

  router.get('/init.mp4', async (c) => c.body(await readFilm(c.req.param('film'), 'init.mp4')));
  router.get('/:piece{\\d+\\.m4s}', async (c) => {
    const part = Number.parseInt(c.req.param('piece'), 10) % PIECES;
    return c.body(await readFilm(c.req.param('film'), `part${part}.m4s`));
  });

  return router;
}

export function liveAddress(film: LiveFilm): string {
  return `/v1/live/${film}/live.m3u8`;
}

async function readFilm(film: string, file: string): Promise<Uint8Array<ArrayBuffer>> {
  return new Uint8Array(await readFile(new URL(`../films/${film}/${file}`, import.meta.url)));
}

/** The newest pieces. Where the film begins again its inner clock does so too, and players have to be told. */
function playlistAt(now: number): string {
  const first = Math.floor(now / PIECE_MS) - KEPT;
  const pieces = Array.from({ length: KEPT }, (_, index) => {
    const beginsAgain = index > 0 && (first + index) % PIECES === 0;
    return [...(beginsAgain ? ['#EXT-X-DISCONTINUITY'] : []), '#EXTINF:2,', `${first + index}.m4s`];
  });
  return [
    '#EXTM3U',
    '#EXT-X-VERSION:7',
    '#EXT-X-TARGETDURATION:2',
    `#EXT-X-MEDIA-SEQUENCE:${first}`,
    `#EXT-X-DISCONTINUITY-SEQUENCE:${Math.floor(first / PIECES)}`,
    '#EXT-X-MAP:URI="init.mp4"',
    ...pieces.flat(),
    '',
  ].join('\n');
}
