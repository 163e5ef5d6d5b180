import { computed, signal } from '@preact/signals';
import { configValue } from '../../backend/configValue';
import type { Container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { balanceCodes } from '../../money/telco/balanceView';
import { TelcoAccount } from '../../money/telco/TelcoAccount';
import { isUnlimited, type TelcoBalance } from '../../money/telco/TelcoBalance';
import { type BalanceGroup, groupBalances, usableBalances } from './balances/groupBalances';

/** The two parts of the consumption page: the phone line, and the lines at home. */
export type Segment = 'MOBILE' | 'RESIDENCE';

/** The codes of each kind's balances, until the operator's own have come. */
const KINDS = { VOICE: '9,351,13,394,58', DATA: '14,21,24,23,221,227', SMS: '2,17,74' };

const HEADLINES = [
  { kind: 'DATA', setting: 'TELCO_MAIN_INTERNET_CODE', code: '14' },
  { kind: 'VOICE', setting: 'TELCO_MAIN_VOICE_CODE', code: '2' },
  { kind: 'SMS', setting: 'TELCO_MAIN_SMS_CODE', code: '5' },
] as const;

/** The one balance that stands for all of its kind. */
export interface Headline {
  kind: (typeof HEADLINES)[number]['kind'];
  /** Nothing when the last answer told of none. */
  balance?: TelcoBalance;
}

/** What is left on the customer's line, for every page that shows it. */
export class ConsumptionController {
  static make(it: Container): ConsumptionController {
    return new ConsumptionController(it.get(TelcoAccount), it.get(StoreData));
  }

  /** The part that was looked at last. */
  readonly segment = signal<Segment>('MOBILE');
  readonly groups = computed(() => groupBalances(this.#usable.value, this.#kinds));
  readonly headlines = computed(() =>
    HEADLINES.map(({ kind, setting, code }): Headline => {
      const usable = this.#usable.value;
      const main = usable.find((each) => each.code === configValue(setting, 'text', code));
      return { kind, balance: main ?? findOfKind(kind, usable, this.groups.value) };
    }),
  );
  readonly #usable = computed(() =>
    usableBalances(this.account.value?.wallets ?? [], configValue('CONSO_SORT_TYPE', 'text', '')),
  );

  constructor(
    private readonly telco: TelcoAccount,
    private readonly storeData: StoreData,
  ) {
    storeData.onLineEnd(() => {
      this.segment.value = 'MOBILE';
    });
  }

  /** For a visit: an address may name the part; otherwise it is the last one, as long as there is a switch to leave it. */
  enter(segment: string | undefined): void {
    const hasSwitch = configValue('DISPLAY_RESIDENTIAL_TAB', 'boolean', true);
    if (segment === 'MOBILE' || segment === 'RESIDENCE') this.segment.value = segment;
    else if (!hasSwitch) this.segment.value = 'MOBILE';
  }

  /** All that the line holds. Each payment loads it anew. */
  get account(): TelcoAccount['holdings'] {
    return this.telco.holdings;
  }

  get #kinds(): Readonly<Record<string, unknown>> {
    return balanceCodes.in(this.storeData) ?? KINDS;
  }
}

/** Within a group everything is of its kind, also what is unlimited and so counts nothing. */
function findOfKind(
  kind: Headline['kind'],
  usable: readonly TelcoBalance[],
  groups: readonly BalanceGroup[],
): TelcoBalance | undefined {
  const group = groups.find(({ label }) => label === kind)?.balances;
  if (!group) return usable.find((each) => each.kind === kind);
  const kinds = kind === 'VOICE' ? ['VOICE', 'MONEY'] : [kind];
  return usable.find(
    (each) => group.includes(each) && (isUnlimited(each) || kinds.includes(each.kind ?? '')),
  );
}
