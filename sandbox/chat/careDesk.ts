import { upgradeWebSocket } from '@hono/node-server';
import { Hono } from 'hono';
import { uniqueIdOf } from '../push/keys';
import type { Texts } from '../Refusal';
import type { World } from '../World';
import { findTopic } from './topics';

interface Said {
  from: 'AGENT' | 'CUSTOMER';
  text: string;
}

interface Thread {
  messages: Said[];
  listeners: Set<(messages: readonly Said[]) => void>;
}

const PERSON_TYPES_MS = 1200;

const TEXTS = {
  welcome: {
    fr: 'Bienvenue au service client. Écrivez-nous : nous répondons tous les jours de 7 h à 21 h.',
    en: 'Welcome to customer care. Write to us: we answer every day from 7 am to 9 pm.',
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
    const welcome = { from: 'AGENT', text: TEXTS.welcome[language] } as const;
    const thread = threads.get(user) ?? { messages: [welcome], listeners: new Set() };
    threads.set(user, thread);
    return thread;
  };
  const say = (thread: Thread, message: Said) => {
    thread.messages = [...thread.messages, message];
    for (const listener of thread.listeners) listener(thread.messages);
  };
  /** The app names its customers by their unique id, "_" and their number. */
  const customerOf = (user: string) => {
    const [id, msisdn = ''] = user.split('_');
    return id === uniqueIdOf(msisdn) ? world.customers.get(msisdn) : undefined;
  };
  const router = new Hono();

  router.post('/threads/:user/messages', async (c) => {
    const user = c.req.param('user');
    const customer = customerOf(user);
    if (!customer) return c.json({ message: 'Unknown customer' }, 403);
    const { text, language } = (await c.req.json()) as { text: string; language: keyof Texts };
    const thread = threadOf(user, language);
    say(thread, { from: 'CUSTOMER', text });

    const questions = thread.messages.filter(({ from }) => from === 'CUSTOMER').length;
    const answer = findTopic(text)?.answer(world, customer) ?? (questions > 1 ? TEXTS.later : TEXTS.more);
    const answers = questions === 1 ? [TEXTS.hello(customer.firstName), answer] : [answer];
    for (const [index, texts] of answers.entries()) {
      const speak = () => say(thread, { from: 'AGENT', text: texts[language] });
      setTimeout(speak, PERSON_TYPES_MS * (index + 1)).unref();
    }
    return c.json({ messages: thread.messages });
  });

  // The phone says first whose thread it shows.
  router.get(
    '/live',
    upgradeWebSocket(() => {
      let stop = () => {};
      return {
        onMessage({ data }, socket) {
          const { user, language } = JSON.parse(String(data));
          if (!customerOf(user)) return socket.close(4403);
          const { listeners, messages } = threadOf(user, language);
          const tell = (all: readonly Said[]) => socket.send(JSON.stringify({ messages: all }));
          listeners.add(tell);
          stop = () => listeners.delete(tell);
          tell(messages);
        },
        onClose: () => stop(),
      };
    }),
  );

  return router;
}
