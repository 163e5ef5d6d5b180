/*
 * Serves help questions one level at a time, and the channels for reaching the operator. Questions
 * form a tree through parentId: a request names a parent and gets its direct children, which
 * inLanguage reduces to one language.
 */
import { Hono } from 'hono';
import { withSignsKept } from '../../scripts/build/textFiles';
import { type ApiEnv, languageOf } from '../calls/guards';
import { QUESTIONS } from '../operator/questions';
import type { Texts } from '../world/Refusal';

/** Ways to reach the operator: [type, code, link, icon]. */
const CHANNELS = [
  ['CONTACT', 'CALL', 'tel:100', 'phone'],
  ['CONTACT', 'SMS', 'sms:100', 'message'],
  ['CONTACT', 'MAIL', 'mailto:care@corvane.example', 'mail'],
  ['SOCIAL', 'WEBSITE', 'https://corvane.example', 'internet-mobile'],
  ['SOCIAL', 'FORUM', 'https://forum.corvane.example', 'dimelo'],
] as const;

export function help(): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();

  router.get('/faqs', (c) => {
    const language = languageOf(c);
    const parent = c.req.query('parent');
    // Without a parent in the query this compares with undefined, which picks the entries that
    // have no parentId.
    const entries = QUESTIONS.filter((entry) => entry.parentId === parent);
    return c.json(entries.map((entry) => inLanguage(language, entry)));
  });

  router.get('/social-medias', (c) =>
    c.json(CHANNELS.map(([type, code, link, media]) => ({ type, code, link, media, status: 'ACTIVE' }))),
  );

  return router;
}

/**
 * Other fields pass through unchanged. An entry without a response passes an empty text on, so
 * response isn't left out of the call.
 */
function inLanguage(language: keyof Texts, { question, response, ...entry }: (typeof QUESTIONS)[number]) {
  return {
    ...entry,
    question: withSignsKept(question[language]),
    response: withSignsKept(response?.[language] ?? ''),
  };
}
