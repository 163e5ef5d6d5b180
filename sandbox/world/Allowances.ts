import { DATA_USE, STEP } from './phoneUse';
import type { Texts } from './Refusal';

interface ResourceLook {
  code: string;
  name: string;
  /** What customers call it. */
  title: Texts;
  unitType: string;
  /** Makes the back end's units of what offers promise. */
  perUnit: number;
  /** How much of it is used up in one step. */
  use?: number;
}

/** What a line can hold beside airtime, as the back end counts it. */
const LOOKS = {
  data: {
    code: '14',
    name: 'Forfait_Data',
    title: { fr: 'Forfait internet', en: 'Data bundle' },
    unitType: 'KB',
    perUnit: 1024,
    use: DATA_USE,
  },
  nightData: {
    code: '21',
    name: 'Forfait_Nuit',
    title: { fr: 'Internet de nuit', en: 'Night data' },
    unitType: 'KB',
    perUnit: 1024,
  },
  travelData: {
    code: '24',
    name: 'Forfait_Voyage',
    title: { fr: 'Internet à l’étranger', en: 'Data abroad' },
    unitType: 'KB',
    perUnit: 1024,
  },
  calls: {
    code: '9',
    name: 'Forfait_National',
    title: { fr: 'Forfait appels', en: 'Call bundle' },
    unitType: 'SECONDS',
    perUnit: 60,
    use: 2,
  },
  travelCalls: {
    code: '351',
    name: 'Appels_Voyage',
    title: { fr: 'Appels à l’étranger', en: 'Calls abroad' },
    unitType: 'SECONDS',
    perUnit: 60,
  },
  messages: {
    code: '17',
    name: 'Forfait_SMS',
    title: { fr: 'Forfait SMS', en: 'SMS bundle' },
    unitType: 'QUANTITY',
    perUnit: 1,
    use: 1 / 36,
  },
  homeData: {
    code: '501',
    name: 'Nettora_Data',
    title: { fr: 'Internet à la maison', en: 'Home internet' },
    unitType: 'KB',
    perUnit: 1024,
    use: 10 * DATA_USE,
  },
  homeNights: {
    code: '502',
    name: 'Nettora_Nuits',
    title: { fr: 'Internet la nuit', en: 'Internet at night' },
    unitType: '-1',
    perUnit: 1,
  },
} satisfies Record<string, ResourceLook>;

type Resource = keyof typeof LOOKS;

export const RESOURCES: Readonly<Record<Resource, ResourceLook>> = LOOKS;

/** Megabytes, minutes and messages. */
export type Contents = Readonly<Partial<Record<Resource, number>>>;

export interface Allowance {
  msisdn: string;
  resource: Resource;
  /** In the back end's unit: kilobytes, seconds, messages. */
  left: number;
  /** When that was left. */
  since: number;
  expires: number;
}

const DAY = 24 * 60 * 60 * 1000;

/** What lines may use up until a certain day, and do use up. Airtime is money: it lies in the ledger. */
export class Allowances {
  #all: Allowance[] = [];

  constructor(private readonly now: () => number) {}

  of(msisdn: string): Allowance[] {
    const now = this.now();
    return this.#all
      .filter((each) => each.msisdn === msisdn && each.expires > now)
      .map((each) => ({ ...each, left: each.left - usedSince(each, now) }))
      .filter(({ left }) => left > 0);
  }

  /** What is still good lasts on with what comes on top of it. */
  give(msisdn: string, contents: Contents, days: number): void {
    const since = this.now();
    const given = Object.entries(contents) as [Resource, number][];
    for (const [resource, amount] of given) {
      const old = this.of(msisdn).find((each) => each.resource === resource);
      const left = amount * RESOURCES[resource].perUnit + (old?.left ?? 0);
      const expires = Math.max(since + days * DAY, old?.expires ?? 0);
      const others = this.#all.filter((each) => each.msisdn !== msisdn || each.resource !== resource);
      this.#all = [...others, { msisdn, resource, left, since, expires }];
    }
  }
}

function usedSince({ resource, since }: Allowance, now: number): number {
  return Math.floor(Math.floor((now - since) / STEP) * (RESOURCES[resource].use ?? 0));
}
