import { Hono } from 'hono';
import { type ApiEnv, languageOf } from '../calls/guards';
import type { Texts } from '../world/Refusal';
import type { World } from '../world/World';

interface Hours {
  name: Texts;
  /** From Monday on. */
  days: number;
  opens: number;
  closes: number;
}

export const WEEK: Hours = {
  name: { fr: 'Lundi à vendredi, 8 h à 17 h', en: 'Mon to Fri, 8\u00a0am to 5\u00a0pm' },
  days: 5,
  opens: 8,
  closes: 17,
};
export const SATURDAY: Hours = {
  name: { fr: 'Lundi à samedi, 8 h à 13 h', en: 'Mon to Sat, 8\u00a0am to 1\u00a0pm' },
  days: 6,
  opens: 8,
  closes: 13,
};
const MALL: Hours = {
  name: { fr: 'Tous les jours, 9 h à 19 h', en: 'Every day, 9\u00a0am to 7\u00a0pm' },
  days: 7,
  opens: 9,
  closes: 19,
};
/** Botswana keeps it all year. */
const HOURS_AHEAD = 2;

const AGENCIES: readonly [name: string, position: string, hours: Hours][] = [
  ['Corvane Main Mall', '-24.6571,25.9119', WEEK],
  ['Corvane River Walk', '-24.6762,25.9362', MALL],
  ['Corvane Game City', '-24.6871,25.8781', MALL],
  ['Corvane Airport Junction', '-24.6065,25.9269', MALL],
  ['Corvane Broadhurst', '-24.6286,25.9286', SATURDAY],
  ['Corvane Tlokweng', '-24.6689,25.9703', SATURDAY],
  ['Corvane Mogoditshane', '-24.6279,25.8661', WEEK],
  ['Corvane Molepolole', '-24.4066,25.4951', WEEK],
  ['Corvane Francistown', '-21.1700,27.5079', WEEK],
  ['Corvane Maun', '-19.9833,23.4167', SATURDAY],
];

export function agencies(world: World): Hono<ApiEnv> {
  return new Hono<ApiEnv>().get('/agencies', (c) =>
    c.json(
      AGENCIES.map(([name, position, hours], id) => ({
        id,
        name,
        position,
        description: hours.name[languageOf(c)],
        open: isOpen(hours, world.now()),
        distance: null,
        direction: null,
      })),
    ),
  );
}

export function isOpen({ days, opens, closes }: Hours, now: number): boolean {
  const there = new Date(now + HOURS_AHEAD * 3_600_000);
  const hour = there.getUTCHours();
  const daysSinceMonday = (there.getUTCDay() + 6) % 7;
  return daysSinceMonday < days && opens <= hour && hour < closes;
}
