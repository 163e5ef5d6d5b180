import type { DataMap } from '../../core/StoreData';
import { fieldsOf, isRecord } from '../../core/values/fieldReaders';
import { parseNumber } from '../../core/values/tryParseNumber';

/** The row of a service's price list that an amount falls into. */
export interface FeeRange {
  service: string;
  from: number;
  to: number;
  /** A plain fee, a percentage ("1.5%") or a script. */
  value: string;
  feesType?: string;
  serviceType?: string;
  /** Its place in the calculator. */
  weight: number;
}

/**
 * The rows for an amount under one tariff, such as "COUT": at most one for each of its services. In lists of whole pula,
 * 100.50 P lie between "up to 100" and "from 101", and cost what 101 P do.
 */
export function findFeeRanges(tariffs: DataMap, amount: number, tariffKey: string): FeeRange[] {
  return pricedServices(tariffs, tariffKey).flatMap(({ service, rows }) => {
    const holds = (sum: number) => (row: DataMap) => numberOf(row.from) <= sum && sum <= numberOf(row.to);
    const row = rows.find(holds(amount)) ?? rows.find(holds(Math.ceil(amount)));
    return row ? [readFeeRange(service, row)] : [];
  });
}

/** The services of a tariff that have a price list, with its rows. */
export function pricedServices(
  tariffs: DataMap,
  tariffKey: string,
): { service: string; rows: readonly DataMap[] }[] {
  const tariff = Object.hasOwn(tariffs, tariffKey) ? tariffs[tariffKey] : undefined;
  if (!tariff) return [];
  return Object.entries(recordOf(recordOf(tariff).services)).flatMap(([key, entry]) => {
    const { name, fees } = recordOf(entry);
    const service = typeof name === 'string' ? name : key;
    if (!fees) return [];
    if (!Array.isArray(fees)) throw new TypeError(`The fees of ${service} are no list`);
    return fees.length ? [{ service, rows: fees.map(recordOf) }] : [];
  });
}

/** Whether this is a price list: an answer may be a record of anything. */
export function hasPrices(tariffs: unknown): tariffs is DataMap {
  const services = Object.values(fieldsOf(tariffs)).map((tariff) => fieldsOf(fieldsOf(tariff).services));
  return services.flatMap(Object.values).some((entry) => {
    const { fees } = fieldsOf(entry);
    return Array.isArray(fees) && fees.length > 0;
  });
}

function readFeeRange(service: string, row: DataMap): FeeRange {
  const textOf = (value: unknown) => (typeof value === 'string' ? value : undefined);
  return {
    service,
    from: numberOf(row.from),
    to: numberOf(row.to),
    value: String(row.value),
    feesType: textOf(row.feesType),
    serviceType: textOf(row.serviceType),
    weight: typeof row.weight === 'number' ? row.weight : 0,
  };
}

function numberOf(bound: unknown): number {
  return parseNumber(String(bound));
}

function recordOf(value: unknown): DataMap {
  if (isRecord(value)) return value;
  throw new TypeError('The tariff table has a gap');
}
