/*
 * Serves a fixed list of stories through a single route. Without a parent it lists the covers;
 * with a story's id as parent it lists that story's slides. Texts are picked in the caller's
 * language, and the server's origin is put in front of the media paths.
 */
import { Hono } from 'hono';
import { type ApiEnv, languageOf } from '../calls/guards';
import type { Texts } from '../world/Refusal';
import type { World } from '../world/World';

/**
 * Every field may be left out: a slide without a type is sent as an image, and a text slide needs
 * no media.
 */
interface Slide {
  type?: 'video' | 'audio' | 'text';
  media?: string;
  caption?: Texts;
  seconds?: number;
  /** What a tap on its button opens, and what stands there. */
  opens?: readonly [page: string, label: Texts];
}

interface Story {
  title: Texts;
  cover: string;
  slides: readonly Slide[];
}

const PICTURES = '/assets/v1/svg';
const FILES = '/v1/display';

/**
 * A story's id is its position here plus one, so inserting a story shifts the ids of all that
 * follow.
 */
const STORIES: readonly Story[] = [
  {
    title: { fr: 'Ce soir', en: 'Tonight' },
    cover: `${PICTURES}/concert.svg`,
    slides: [
      {
        media: `${PICTURES}/concert.svg`,
        opens: ['/marketplace/', { fr: 'Voir les événements', en: 'See all events' }],
      },
      { media: `${PICTURES}/evening.svg` },
      {
        type: 'text',
        caption: {
          fr: 'Vos billets sont dans l’application. Vous n’avez rien à imprimer.',
          en: 'Your tickets are in the app: nothing to print.',
        },
      },
    ],
  },
  {
    title: { fr: 'Savane', en: 'Savanna' },
    cover: `${PICTURES}/baobab.svg`,
    slides: [{ type: 'video', media: `${FILES}/films/savanna.webm` }, { media: `${PICTURES}/baobab.svg` }],
  },
  {
    title: { fr: 'Kalimba', en: 'Kalimba' },
    cover: `${PICTURES}/meerkats.svg`,
    slides: [
      {
        type: 'audio',
        media: `${FILES}/sounds/kalimba.wav`,
        seconds: 9,
        caption: { fr: 'Une mélodie pour bien commencer la journée', en: 'A tune to start the day with' },
      },
    ],
  },
  {
    title: { fr: 'Au marché', en: 'Market' },
    cover: `${PICTURES}/market.svg`,
    slides: [
      {
        media: `${PICTURES}/market.svg`,
        opens: ['/zmy/qrcode-payment/', { fr: 'Payer par code', en: 'Pay by code' }],
      },
    ],
  },
];

/** What the operator tells in pictures, films, sounds and words. */
export function stories(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();

  router.get('/stories', (c) => {
    // Without a set address, the origin the request came to is used, so media are fetched from a
    // host the app has just reached.
    const origin = world.address ?? new URL(c.req.url).origin;
    const language = languageOf(c);
    const parent = c.req.query('parent');
    if (!parent) {
      return c.json(
        STORIES.map(({ title, cover }, index) => ({
          id: index + 1,
          title: title[language],
          media: origin + cover,
          type: 'image',
          tags: 'STORIES',
        })),
      );
    }
    // Parent 2 means index 1. A parent that is out of range or no number finds nothing and gets
    // the first story instead of a refusal.
    const { title, slides } = STORIES[Number(parent) - 1] ?? STORIES[0]!;
    // Slides of story 2 are numbered 200, 201 and so on, which keeps ids apart between stories of
    // up to 100 slides. Fields that a slide lacks stay undefined and so drop out of the JSON.
    return c.json(
      slides.map(({ type = 'image', media, caption, seconds, opens }, index) => ({
        id: 100 * Number(parent) + index,
        title: title[language],
        type,
        media: media && origin + media,
        caption: caption?.[language],
        duration: seconds,
        action: opens && `page:internal:${opens[0]}`,
        extra: opens && { actiontext: opens[1][language] },
      })),
    );
  });

  return router;
}
