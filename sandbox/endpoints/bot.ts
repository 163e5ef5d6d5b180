import { Hono } from 'hono';
import { withSignsKept } from '../../scripts/build/textFiles';
import { type ApiEnv, languageOf } from '../calls/guards';
import { findTopic, inLanguage, MENU } from '../chat/topics';
import type { Customer } from '../world/customers';
import type { World } from '../world/World';

interface Said {
  from: 'BOT' | 'USER';
  content: string;
  type: 'text';
}

const TEXTS = {
  welcome: {
    fr: 'Bonjour, je suis l’assistant de Corvane. Posez-moi votre question.',
    en: 'Hello, I’m Corvane’s assistant. Ask me your question.',
  },
  more: { fr: 'Autre chose ?', en: 'Anything else?' },
  lost: {
    fr: 'Je n’ai pas bien compris. Dites-le autrement, ou choisissez :',
    en: 'I didn’t quite get that. Say it in other words, or choose:',
  },
};

/** The assistant: it looks for words that it knows. */
export function bot(world: World): Hono<ApiEnv> {
  const conversations = new WeakMap<Customer, Said[]>();
  const router = new Hono<ApiEnv>();

  router.get('/bot/messages', (c) => {
    const welcome = { from: 'BOT', content: TEXTS.welcome[languageOf(c)], type: 'text' };
    return c.json([welcome, ...(conversations.get(c.get('session').customer) ?? [])]);
  });

  router.post('/bot/text-to-bot', async (c) => {
    const { customer } = c.get('session');
    const { text } = await c.req.json();
    const language = languageOf(c);
    const topic = findTopic(text);
    const answer = topic?.answer(world, customer)[language] ?? withSignsKept(TEXTS.lost[language]);
    const replies = inLanguage(language, topic ? topic.next : MENU);
    // A question goes with the answers to it.
    const isQuestion = /[?:]$/.test(answer);
    const title = isQuestion ? answer : withSignsKept(TEXTS.more[language]);
    const said = [...(isQuestion ? [] : [answer]), ...(replies.length ? [title] : [])];
    conversations.set(customer, [
      ...(conversations.get(customer) ?? []),
      { from: 'USER', content: text, type: 'text' },
      ...said.map((content) => ({ from: 'BOT', content, type: 'text' }) as const),
    ]);
    return c.json({
      data: [
        ...(isQuestion ? [] : [{ type: 'text', data: [answer] }]),
        ...(replies.length ? [{ type: 'quickReplies', data: replies, title }] : []),
      ],
    });
  });

  return router;
}
