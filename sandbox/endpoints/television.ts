/*
 * Serves buckets of channels, says whether the customer has a pass for them, and lists what the
 * channels show. Bucket routes join the fixed description from bucketAnswer with the customer's
 * own subscription. Programme routes find a channel, take its schedule and word the slots through
 * programmes. Subscriptions and schedules both go by the world's clock.
 */
import { type Context, Hono } from 'hono';
import { type ApiEnv, languageOf } from '../calls/guards';
import { findProduct } from '../marketplace/Marketplace';
import { liveAddress } from '../server/liveStreams';
import { BUCKETS, type Bucket, CATEGORIES } from '../television/buckets';
import { type Channel, type Slot, SPOKEN, scheduleOf, showPicture } from '../television/Channel';
import { Refusal, type Texts } from '../world/Refusal';
import type { World } from '../world/World';

/** Television: who may watch which channels, and what they show. */
export function television(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>().basePath('/e-streaming');
  // A pass is sold as a shop product, so pass.id has to be the id of a product there.
  const hasPass = (c: Context<ApiEnv>, { pass }: Bucket) =>
    world.marketplace.hasSubscribed(c.get('session').customer.msisdn, findProduct(pass?.id), world.now());
  // isSubscribe is null for a bucket that has no pass, which differs from a pass the customer
  // hasn't bought.
  const answerOf = (c: Context<ApiEnv>, bucket: Bucket) => ({
    ...bucketAnswer(bucket, languageOf(c)),
    isSubscribe: bucket.pass ? hasPass(c, bucket) : null,
  });

  router.get('/categories', (c) =>
    c.json(
      CATEGORIES.map(({ code, name }, id) => ({ id: id + 1, name: name[languageOf(c)], code, channels: [] })),
    ),
  );

  router.get('/get-buckets-by-keyword', (c) => {
    // The keyword is matched against the bucket's categories, not against its keywords.
    const found = BUCKETS.filter(({ categories }) => categories.includes(c.req.query('keyword') ?? ''));
    return c.json(found.map((bucket) => answerOf(c, bucket)));
  });

  router.get('/get-buckets-by-id/:id', (c) => {
    const bucket = findById(BUCKETS, c);
    return c.json(bucket ? answerOf(c, bucket) : null);
  });

  router.get('/check-subscription/:id', (c) => {
    const bucket = findById(BUCKETS, c);
    // An unknown bucket, which get-buckets-by-id answers with null, is refused here in the same
    // way as a missing pass.
    if (!bucket || !hasPass(c, bucket)) throw NO_SUBSCRIPTION;
    return c.json({ msisdn: c.get('session').customer.msisdn });
  });

  router.get('/get-current-program-by-channel/:id', (c) => {
    const slots = slotsAskedFor(c);
    const now = slots.findIndex(({ isNow }) => isNow);
    // The slice starts with the current slot, so a count of 3 gives that one and the next two.
    return c.json(programmes(c, slots.slice(now, now + Number(c.req.query('count')))));
  });

  router.get('/get-program-by-channel/:id', (c) => c.json(programmes(c, slotsAskedFor(c))));

  // Looks through the channels of all buckets and takes the first with the id. An unknown channel
  // has an empty schedule, so both programme routes answer with an empty list and no refusal.
  const slotsAskedFor = (c: Context) => {
    const channel = findById(
      BUCKETS.flatMap(({ channels }) => channels),
      c,
    );
    return channel ? scheduleOf(channel, world.now()) : [];
  };

  return router;
}

function findById<T extends { id: number }>(all: readonly T[], c: Context): T | undefined {
  // Serves buckets and channels alike, as both have a numeric id; the path parameter is text, so
  // the id is compared as text.
  return all.find(({ id }) => String(id) === c.req.param('id'));
}

/**
 * The extra field is JSON text within the JSON answer and has to be parsed once more: {"id":"12"}
 * for pass 12, {} without a pass. A bucket without a pass also has no pass field in the answer,
 * since undefined is left out.
 */
function bucketAnswer({ id, name, keywords, drawing, channels, pass }: Bucket, language: keyof Texts) {
  const picture = showPicture({ drawing });
  return {
    id,
    name: name[language],
    code: `BUCKET_${id}`,
    keywords: keywords[language],
    imageUrl: picture,
    icon: picture,
    weight: id,
    isFree: pass ? null : 'FREE',
    singleChannel: channels.length === 1,
    extra: JSON.stringify(pass ? { id: String(pass.id) } : {}),
    pass: pass && {
      id: pass.id,
      duration: 1,
      name: name[language],
      frequency: pass.frequency,
      amount: String(pass.amount),
    },
    channels: channels.map(channelAnswer),
  };
}

/**
 * The icon comes from the channel's first show, so a channel needs at least one. The exclamation
 * mark only quiets the compiler and checks nothing at run time.
 */
function channelAnswer({ id, name, film, shows }: Channel) {
  return {
    id,
    name,
    code: `CHANNEL_${id}`,
    icon: showPicture(shows[0]!),
    streamingUrl: liveAddress(film),
    partner: { id: 1, name: 'Corvane', code: 'CORVANE' },
  };
}

/**
 * The clock alone decides inProgress, while live also needs a show that is broadcast live. A
 * recorded show that is on now is thus inProgress and rebroadcast, but not live.
 */
function programmes(c: Context, slots: readonly Slot[]) {
  const language = languageOf(c);
  return slots.map(({ show, start, end, isNow }) => ({
    title: show[language][0],
    description: show[language][1],
    category: show.kind[language],
    language: SPOKEN[show.language][language],
    preview: showPicture(show),
    start: start.toISOString(),
    end: end.toISOString(),
    duration: `${show.minutes} min`,
    live: isNow && show.isLive,
    inProgress: isNow,
    rebroadcast: !show.isLive,
  }));
}

const NO_SUBSCRIPTION = new Refusal('NO_SUBSCRIPTION_FOUND', {
  fr: 'Vous n’avez pas de pass pour ces chaînes.',
  en: 'You have no pass for these channels.',
});
