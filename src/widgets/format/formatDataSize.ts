import { translate } from '../../core/translations/translate';
import { tryParseNumber } from '../../core/values/tryParseNumber';

export interface ValueWithUnit {
  /** Not rounded. */
  value: number;
  unit: string;
}

const KILOBYTES_PER_UNIT = [
  { size: 1024 * 1024, unit: 'UNITS.GIGA' },
  { size: 1024, unit: 'UNITS.MEGA' },
  { size: 1, unit: 'UNITS.KILO' },
  { size: 1 / 1024, unit: 'UNITS.OCTET' },
] as const;

/** A size given in kilobytes, in the largest unit that it fills. */
export function formatDataSize(kilobytes: number | string): ValueWithUnit {
  const size = tryParseNumber(String(kilobytes));
  if (size === undefined) throw new RangeError(`No data size: ${kilobytes}`);
  const fitting = KILOBYTES_PER_UNIT.find((row) => size >= row.size) ?? KILOBYTES_PER_UNIT[3];
  return { value: size / fitting.size, unit: translate(fitting.unit) };
}
