import { isRecord, textOf } from '../../../core/values/fieldReaders';

interface KindTypes {
  text: string;
  number: number;
  integer: number;
  flag: boolean;
}

type Kinds = Readonly<Record<string, keyof KindTypes>>;
type Values<K extends Kinds> = { [Name in keyof K]?: KindTypes[K[Name]] };

const IS_OF: Readonly<Record<keyof KindTypes, (value: unknown) => boolean>> = {
  text: (value) => typeof value === 'string',
  number: Number.isFinite,
  integer: Number.isInteger,
  flag: (value) => typeof value === 'boolean',
};

/**
 * The named fields of a record, where each that is given is of the kind agreed with the back end; else nothing. Half a
 * product would show a wrong price, or an offer that is none.
 */
export function readKinds<K extends Kinds>(record: unknown, kinds: K): Values<K> | undefined {
  if (!isRecord(record)) return undefined;
  const values: Record<string, unknown> = {};
  for (const [name, kind] of Object.entries(kinds)) {
    const value = record[name] ?? undefined;
    if (value !== undefined && !IS_OF[kind](value)) return undefined;
    // Some systems write "" or "null" where there is nothing.
    values[name] = kind === 'text' ? textOf(value) : value;
  }
  return values as Values<K>;
}
