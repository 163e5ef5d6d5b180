import { randomUUID } from 'node:crypto';
import { Hono } from 'hono';
import { type ApiEnv, languageOf } from '../calls/guards';
import type { Texts } from '../world/Refusal';

interface Slot {
  value: string;
  valueText: string;
  unit: string;
  type: string;
}

type Slots = Readonly<Record<string, Slot>>;

interface Intent {
  name: string;
  /** What customers say when they mean it, without accents. */
  words: RegExp;
  /** What has to be known first, and how to ask for it. */
  needs?: Readonly<Record<string, Texts>>;
}

const INTENTS: readonly Intent[] = [
  { name: 'dimelo', words: /conseiller|service client|person|human|customer care/ },
  { name: 'merchantpayment', words: /payer|marchand|commercant|\bpay\b|merchant/ },
  {
    name: 'buydata',
    words: /internet|data|\bgo\b|\bgb\b|\bmo\b|\bmb\b/,
    needs: {
      amount: {
        fr: 'Combien d’internet voulez-vous\u00a0? Dites par exemple «\u00a01 Go\u00a0».',
        en: 'How much data would you like? Say “1 GB”, for example.',
      },
    },
  },
  {
    name: 'buyairtime',
    words: /credit|recharg|airtime|top.?up/,
    needs: { amount: { fr: 'Pour combien de pula\u00a0?', en: 'For how many pula?' } },
  },
  {
    name: 'sendmoney',
    words: /envoi|envoy|transf|send/,
    needs: {
      to: { fr: 'À quel numéro\u00a0?', en: 'To which number?' },
      amount: { fr: 'Combien voulez-vous envoyer\u00a0?', en: 'How much would you like to send?' },
    },
  },
];

const SMALL_TALK = {
  words: /bonjour|salut|merci|hello|\bhi\b|thank|dumela/,
  answer: {
    fr: 'Dumela\u00a0! Dites-moi ce que vous voulez faire.',
    en: 'Dumela! Tell me what you want to do.',
  },
};

/** Finds out what a customer wants, by words that it knows. */
export function assistant(): Hono<ApiEnv> {
  /** Requests that lack a detail. */
  const open = new Map<string, { intent: Intent; slots: Slots }>();
  return new Hono<ApiEnv>().post('/ai/guess', async (c) => {
    const said = plain((await c.req.json()).text);
    const former = open.get(c.req.query('sessionId') ?? '');
    const intent = INTENTS.find(({ words }) => words.test(said)) ?? former?.intent;
    if (!intent) {
      const isTalk = SMALL_TALK.words.test(said);
      const answer = isTalk ? SMALL_TALK.answer[languageOf(c)] : null;
      return c.json({ name: isTalk ? 'talk' : 'search', classifications: [], mapping: {}, answer });
    }
    const mapping = { ...(former?.intent === intent && former.slots), ...slotsIn(said) };
    const [slot, question] = Object.entries(intent.needs ?? {}).find(([name]) => !(name in mapping)) ?? [];
    const sessionId = slot ? randomUUID() : null;
    if (sessionId) open.set(sessionId, { intent, slots: mapping });
    return c.json({
      name: intent.name,
      classifications: [{ intent: intent.name, score: 0.9 }],
      mapping,
      slot: slot ?? null,
      answer: question?.[languageOf(c)] ?? null,
      sessionId,
    });
  });
}

function plain(text: string): string {
  return text.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase();
}

const NUMBER = /7\d(?:\s?\d\d){3}/;
const AMOUNT = /(\d+(?:[.,]\d+)?)\s*(go|gb|giga|mo|mb|mega)?/;

function slotsIn(said: string): Slots {
  const [number] = NUMBER.exec(said) ?? [];
  const [text, amount, size] = AMOUNT.exec(said.replace(NUMBER, '')) ?? [];
  const unit = size ? `${/^g/.test(size) ? 'giga' : 'mega'}bytes` : '';
  return {
    ...(number && { to: { value: number.replace(/\s/g, ''), valueText: number, unit: '', type: 'phone' } }),
    ...(amount && {
      amount: {
        value: amount.replace(',', '.'),
        valueText: text ?? '',
        unit,
        type: unit ? 'volume' : 'money',
      },
    }),
  };
}
