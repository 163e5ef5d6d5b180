/** What a phone line can hold beside airtime, as the back end counts it. `perUnit` makes that of what offers promise. */
export const RESOURCES = {
  data: { code: '14', name: 'Forfait_Data', unitType: 'KB', perUnit: 1024 },
  nightData: { code: '21', name: 'Forfait_Nuit', unitType: 'KB', perUnit: 1024 },
  travelData: { code: '24', name: 'Forfait_Voyage', unitType: 'KB', perUnit: 1024 },
  calls: { code: '9', name: 'Forfait_National', unitType: 'SECONDS', perUnit: 60 },
  travelCalls: { code: '351', name: 'Appels_Voyage', unitType: 'SECONDS', perUnit: 60 },
  messages: { code: '17', name: 'Forfait_SMS', unitType: 'QUANTITY', perUnit: 1 },
} as const;

export type Resource = keyof typeof RESOURCES;

/** Megabytes, minutes and messages. */
export type Contents = Readonly<Partial<Record<Resource, number>>>;

export interface Allowance {
  msisdn: string;
  resource: Resource;
  /** In the back end's unit: kilobytes, seconds, messages. */
  left: number;
  expires: number;
}

const DAY = 24 * 60 * 60 * 1000;

/** What phone lines may use up until a certain day. Airtime is money: it lies in the ledger. */
export class Allowances {
  #all: Allowance[] = [];

  constructor(private readonly now: () => number) {}

  of(msisdn: string): Allowance[] {
    return this.#all.filter((each) => each.msisdn === msisdn && each.expires > this.now());
  }

  /** What is still good lasts on with what comes on top of it. */
  give(msisdn: string, contents: Contents, days: number): void {
    const given = Object.entries(contents) as [Resource, number][];
    for (const [resource, amount] of given) {
      const old = this.of(msisdn).find((each) => each.resource === resource);
      const left = amount * RESOURCES[resource].perUnit + (old?.left ?? 0);
      const expires = Math.max(this.now() + days * DAY, old?.expires ?? 0);
      this.#all = [...this.#all.filter((each) => each !== old), { msisdn, resource, left, expires }];
    }
  }
}
