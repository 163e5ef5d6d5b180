import { serverNow } from '../../core/serverTime';
import { translate } from '../../core/translations/translate';
import { type Fields, numberOf, textOf } from '../../core/values/fieldReaders';
import { momentOf } from '../../core/values/momentOf';
import { formatDataSize, type ValueWithUnit } from '../../widgets/format/formatDataSize';

/** What a balance is for. */
export type BalanceKind = 'DATA' | 'VOICE' | 'SMS' | 'MONEY';

/** One balance of the phone line, as it is shown. */
export interface TelcoBalance {
  /** The account's name. */
  type?: string;
  /** Without its unit; "" when it is unlimited. */
  balance?: string;
  /** The back end's own wording, for data only. */
  balanceString?: string;
  /** "MONEY" for the main balance, "-1" when it is unlimited. */
  unit?: string;
  expiration?: string;
  code?: string;
  ballId?: string;
  /** An unlimited balance doesn't say. */
  kind?: BalanceKind;
  weight: number;
}

interface UnitRule {
  kind: BalanceKind;
  convert?: (amount: number) => ValueWithUnit;
}

const data = (kilobytesPerUnit: number): UnitRule => ({
  kind: 'DATA',
  convert: (amount) => formatDataSize(amount * kilobytesPerUnit),
});
const seconds: UnitRule = {
  kind: 'VOICE',
  convert: (amount) =>
    amount > 60
      ? { value: amount / 60, unit: translate('UNITS.MIN') }
      : { value: amount, unit: translate('UNITS.SEC') },
};
const minutes: UnitRule = {
  kind: 'VOICE',
  convert: (value) => ({ value, unit: translate('UNITS.MIN') }),
};
const hours: UnitRule = { kind: 'VOICE' };
const money: UnitRule = { kind: 'MONEY' };
const pieces: UnitRule = { kind: 'SMS' };

const UNITS: Readonly<Record<string, UnitRule>> = {
  KB: data(1),
  KO: data(1),
  O: data(1 / 1024),
  B: data(1 / 1024),
  BYTES: data(1 / 1024),
  DATA: data(1 / 1024),
  DEBIT: data(1 / 1024),
  MO: data(1024),
  MB: data(1024),
  GO: data(1024 * 1024),
  GB: data(1024 * 1024),
  SEC: seconds,
  SECONDS: seconds,
  MIN: minutes,
  MINUTES: minutes,
  H: hours,
  HOURS: hours,
  FCFA: money,
  MONEY: money,
  XOF: money,
  P: money,
  BWP: money,
  QUANTITY: pieces,
  SMS: pieces,
  '': pieces,
};
const UNLIMITED = '-1';
const SAYS_UNLIMITED = [UNLIMITED, 'UNLIMITED'];

/** Reads a sub-account; nothing when it has no name, no code or no readable balance. */
export function balanceFromAccountJson(entry: Fields): TelcoBalance | undefined {
  if (!entry.acctResName || !entry.accesResCode) return undefined;
  const unit = textOf(entry.unitType) ?? '';
  const line: TelcoBalance = {
    type: textOf(entry.acctResName),
    code: textOf(entry.accesResCode),
    ballId: textOf(entry.ballId),
    expiration: textOf(entry.expDate),
    weight: readWeight(entry.weight),
  };
  if (SAYS_UNLIMITED.includes(unit)) return { ...line, balance: '', unit: UNLIMITED };

  const amount = numberOf(entry.balance);
  if (amount === undefined || amount < 0) return undefined;
  const rule = UNITS[unit.toUpperCase()];
  const shown = rule?.convert?.(amount) ?? { value: amount, unit: rule === pieces ? '' : unit };
  return {
    ...line,
    balance: cutDecimals(shown.value),
    balanceString: rule?.kind === 'DATA' ? textOf(entry.balanceString) : undefined,
    unit: shown.unit,
    kind: rule?.kind,
  };
}

export function isUnlimited({ unit }: TelcoBalance): boolean {
  return unit === UNLIMITED;
}

/** A balance that names no end, or none that can be read, goes on. */
export function isOver({ expiration }: Pick<TelcoBalance, 'expiration'>): boolean {
  const end = momentOf(expiration);
  return end !== undefined && end.getTime() < serverNow();
}

export function readWeight(weight: unknown): number {
  const number = numberOf(weight);
  return Number.isInteger(number) ? (number as number) : 100;
}

/** Two decimals at most, never rounded up: nobody is shown more than there is. */
function cutDecimals(value: number): string {
  const [whole, fraction = ''] = value.toFixed(10).split('.');
  return `${whole}.${fraction.slice(0, 2)}`.replace(/\.?0+$/, '');
}
