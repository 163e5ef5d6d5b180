import { Hono } from 'hono';
import { type ApiEnv, languageOf } from '../calls/guards';
import type { Texts } from '../world/Refusal';

const WEEK: Texts = { fr: 'Lundi à vendredi, 8 h à 17 h', en: 'Mon to Fri, 8\u00a0am to 5\u00a0pm' };
const SATURDAY: Texts = { fr: 'Lundi à samedi, 8 h à 13 h', en: 'Mon to Sat, 8\u00a0am to 1\u00a0pm' };
const MALL: Texts = { fr: 'Tous les jours, 9 h à 19 h', en: 'Every day, 9\u00a0am to 7\u00a0pm' };

const AGENCIES: readonly [name: string, position: string, hours: Texts, isOpen: boolean][] = [
  ['Corvane Main Mall', '-24.6571,25.9119', WEEK, true],
  ['Corvane River Walk', '-24.6762,25.9362', MALL, true],
  ['Corvane Game City', '-24.6871,25.8781', MALL, true],
  ['Corvane Airport Junction', '-24.6065,25.9269', MALL, true],
  ['Corvane Broadhurst', '-24.6286,25.9286', SATURDAY, false],
  ['Corvane Tlokweng', '-24.6689,25.9703', SATURDAY, false],
  ['Corvane Mogoditshane', '-24.6279,25.8661', WEEK, true],
  ['Corvane Molepolole', '-24.4066,25.4951', WEEK, true],
  ['Corvane Francistown', '-21.1700,27.5079', WEEK, true],
  ['Corvane Maun', '-19.9833,23.4167', SATURDAY, false],
];

export function agencies(): Hono<ApiEnv> {
  return new Hono<ApiEnv>().get('/agencies', (c) =>
    c.json(
      AGENCIES.map(([name, position, hours, open], id) => ({
        id,
        name,
        position,
        description: hours[languageOf(c)],
        open,
        distance: null,
        direction: null,
      })),
    ),
  );
}
