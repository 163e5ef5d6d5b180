import { Hono } from 'hono';
import { withSignsKept } from '../../scripts/build/textFiles';
import { careThreadOf, keyTo } from '../push/keys';
import { liveLine } from '../server/liveLine';
import type { Texts } from '../world/Refusal';
import type { World } from '../world/World';
import { findTopic } from './topics';

interface Said {
  from: 'AGENT' | 'CUSTOMER';
  text: string;
}

interface Thread {
  messages: Said[];
  listeners: Set<(messages: readonly Said[]) => void>;
}

interface Greeting {
  user: string;
  key: string;
  language: keyof Texts;
}

const PERSON_TYPES_MS = 1200;

const TEXTS = {
  welcome: {
    fr: 'Bienvenue au service client. Écrivez-nous : nous répondons jour et nuit.',
    en: 'Welcome to customer care. Write to us: we answer day and night.',
  },
  hello: (name: string) => ({
    fr: `Bonjour ${name}, ici Boitumelo, de Corvane. Je m’occupe de vous.`,
    en: `Hello ${name}, this is Boitumelo from Corvane. I’ll look after you.`,
  }),
  more: {
    fr: 'D’accord. Pouvez-vous m’en dire un peu plus, par exemple le numéro et le montant ?',
    en: 'I see. Can you tell me a little more, such as the number and the amount?',
  },
  later: {
    fr: 'Merci. Je regarde avec mes collègues et je vous réponds ici dans l’heure.',
    en: 'Thank you. I’ll look into it with my colleagues and answer here within the hour.',
  },
};

/** Stands in for the service through which customers write to Corvane's own people. */
export function careDesk(world: World): Hono {
  const threads = new Map<string, Thread>();
  const threadOf = (user: string, language: keyof Texts) => {
    const welcome = { from: 'AGENT', text: withSignsKept(TEXTS.welcome[language]) } as const;
    const thread = threads.get(user) ?? { messages: [welcome], listeners: new Set() };
    threads.set(user, thread);
    return thread;
  };
  const say = (thread: Thread, message: Said) => {
    thread.messages = [...thread.messages, message];
    for (const listener of thread.listeners) listener(thread.messages);
  };
  /** The name alone proves nothing: others know it too. */
  const customerOf = ({ user, key }: Greeting) =>
    [...world.customers.values()].find(({ msisdn }) => careThreadOf(msisdn) === user && keyTo(user) === key);
  const router = new Hono();

  router.post('/messages', async (c) => {
    const { text, ...greeting } = (await c.req.json()) as Greeting & { text: string };
    const customer = customerOf(greeting);
    if (!customer) return c.json({ message: 'Unknown customer' }, 403);
    const { user, language } = greeting;
    const thread = threadOf(user, language);
    say(thread, { from: 'CUSTOMER', text });

    const questions = thread.messages.filter(({ from }) => from === 'CUSTOMER').length;
    const answer = findTopic(text)?.answer(world, customer) ?? (questions > 1 ? TEXTS.later : TEXTS.more);
    const answers = questions === 1 ? [TEXTS.hello(customer.firstName), answer] : [answer];
    for (const [index, texts] of answers.entries()) {
      const speak = () => say(thread, { from: 'AGENT', text: withSignsKept(texts[language]) });
      setTimeout(speak, PERSON_TYPES_MS * (index + 1)).unref();
    }
    return c.json({ messages: thread.messages });
  });

  router.get(
    '/live',
    liveLine<Greeting>((greeting, tell) => {
      if (!customerOf(greeting)) return undefined;
      const { listeners, messages } = threadOf(greeting.user, greeting.language);
      const show = (all: readonly Said[]) => tell({ messages: all });
      listeners.add(show);
      show(messages);
      return () => listeners.delete(show);
    }),
  );

  return router;
}
