/*
 * Serves offers and the programmes of the arenas under /sports. Both programme routes build their
 * answer with answerOf, which reads the schedule by the world's clock, so an arena looks the same
 * in the list and on its own.
 */
import { Hono } from 'hono';
import { type ApiEnv, languageOf } from '../calls/guards';
import { liveAddress } from '../server/liveStreams';
import { type Channel, SPOKEN, scheduleOf, showPicture } from '../television/Channel';
import { ARENAS } from '../television/channels';
import { Refusal, type Texts } from '../world/Refusal';
import type { World } from '../world/World';

const OFFERS = [
  {
    title: { fr: 'Les tournois en direct', en: 'The tournaments, live' },
    drawing: 'arcade',
    link: '/e-sports/streaming/12?passId=12',
  },
  {
    title: { fr: 'Inscrire mon équipe', en: 'Enter my team' },
    drawing: 'match',
    link: 'https://arena.example/teams?season=3',
    addQueryParams: true,
  },
];

/** Games that others play. */
export function sports(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>().basePath('/sports');

  router.get('/offers', (c) =>
    c.json(
      OFFERS.map(({ title, drawing, ...offer }, weight) => ({
        ...offer,
        title: title[languageOf(c)],
        image: showPicture({ drawing }),
        weight,
      })),
    ),
  );

  // answerOf is assigned further down. That works because handlers run only after sports has
  // returned.
  router.get('/programs', (c) => c.json(ARENAS.map((arena) => answerOf(arena, languageOf(c)))));

  router.get('/programs/:key', (c) => {
    // This has to spell the key as answerOf gives it out: arena 3 is asked for as arena-3.
    const arena = ARENAS.find(({ id }) => `arena-${id}` === c.req.param('key'));
    if (!arena) throw NO_SUCH_CHANNEL;
    return c.json(answerOf(arena, languageOf(c)));
  });

  /** The game that is on, the one before and the next. */
  const answerOf = (arena: Channel, language: keyof Texts) => {
    const slots = scheduleOf(arena, world.now());
    // With the current slot at 4, slots 3 to 5 are shown. At 0, Math.max keeps the start from
    // becoming -1, which slice would count from the end, and two slots remain. If no slot is
    // current, findIndex gives -1 and only the first slot is shown.
    const now = slots.findIndex(({ isNow }) => isNow);
    return {
      key: `arena-${arena.id}`,
      name: arena.name,
      link: liveAddress(arena.film),
      weight: arena.id,
      programs: slots.slice(Math.max(0, now - 1), now + 2).map(({ show, start, end, isNow }) => ({
        title: show[language][0],
        subTitle: show[language][1],
        competition: show.kind[language],
        language: SPOKEN[show.language][language],
        image: showPicture(show),
        start: start.toISOString(),
        end: end.toISOString(),
        live: isNow,
        inProgress: isNow,
        rebroadcast: false,
      })),
    };
  };

  return router;
}

const NO_SUCH_CHANNEL = new Refusal(
  'NO_SUCH_CHANNEL',
  { fr: 'Cette chaîne n’existe plus.', en: 'This channel no longer exists.' },
  404,
);
