import { Hono } from 'hono';
import { liveLine } from '../server/liveLine';
import type { Texts } from '../world/Refusal';
import type { World } from '../world/World';
import { inboxOf, keyTo, uniqueIdOf } from './keys';
import type { Landing, Notice } from './Mailbox';

interface PushEnv {
  Variables: { msisdn: string; language: keyof Texts };
}

const PAGE_SIZE = 20;

/** Stands in for the push service, which is a host of its own and knows customers by an id and a key only. */
export function pushHost(world: World): Hono<PushEnv> {
  const router = new Hono<PushEnv>();
  const ownerOf = (user = '', key = '') =>
    [...world.customers.keys()].find(
      (each) => uniqueIdOf(each) === user && keyTo(inboxOf(each, world)) === key,
    );

  router.on(['GET', 'POST', 'DELETE'], ['/inbox/*', '/events', '/phones'], async (c, next) => {
    const msisdn = ownerOf(c.req.header('push-user'), c.req.header('push-key'));
    if (!msisdn) return c.json({ message: 'Unknown user' }, 403);
    c.set('msisdn', msisdn);
    c.set('language', languageOf(c.req.header('accept-language')));
    return next();
  });

  router.get('/inbox/', (c) => {
    const { msisdn, language } = c.var;
    const { before = Number.POSITIVE_INFINITY } = c.req.query();
    const older = world.mailbox.of(msisdn).filter(({ identifier }) => Number(identifier) < Number(before));
    return c.json({
      notifications: older.slice(0, PAGE_SIZE).map((notice) => noticeIn(language, notice)),
      endReached: older.length <= PAGE_SIZE,
      unread: world.mailbox.unreadOf(msisdn),
    });
  });

  router.post('/inbox/:identifier/read', (c) => {
    world.mailbox.markRead(c.var.msisdn, c.req.param('identifier'));
    return c.json({ unread: world.mailbox.unreadOf(c.var.msisdn) });
  });

  router.delete('/inbox/:identifier', (c) => {
    world.mailbox.remove(c.var.msisdn, c.req.param('identifier'));
    return c.json({ unread: world.mailbox.unreadOf(c.var.msisdn) });
  });

  router.post('/events', async (c) => {
    world.trackedEvents.take('push', uniqueIdOf(c.var.msisdn), await c.req.json());
    return c.json({});
  });

  router.post('/phones', async (c) => {
    const { address, language } = await c.req.json();
    // What is pushed goes wherever the phone says.
    if (!address?.endpoint?.startsWith('https://')) return c.json({ message: 'Unfit address' }, 400);
    world.mailbox.closedPhones.add({ msisdn: c.var.msisdn, language: languageOf(language), address });
    return c.json({});
  });

  router.get(
    '/live',
    liveLine<Record<string, string | undefined>>(({ user, key, language }, tell) => {
      const msisdn = ownerOf(user, key);
      if (!msisdn) return undefined;
      const spoken = languageOf(language);
      const unread = () => world.mailbox.unreadOf(msisdn);
      tell({ unread: unread() });
      return world.mailbox.listen(msisdn, (news) =>
        tell(
          'notice' in news
            ? { notification: noticeIn(spoken, news.notice), unread: unread() }
            : { message: landingIn(spoken, news.message) },
        ),
      );
    }),
  );

  return router;
}

function languageOf(wish = ''): keyof Texts {
  return wish.startsWith('en') ? 'en' : 'fr';
}

function noticeIn(language: keyof Texts, { title, body, landing, ...notice }: Notice) {
  return {
    ...notice,
    title: title[language],
    body: body[language],
    landing: landing && landingIn(language, landing),
  };
}

function landingIn(language: keyof Texts, { title, body, action, link }: Landing) {
  return { title: title[language], body: body[language], action: action?.[language], link };
}
