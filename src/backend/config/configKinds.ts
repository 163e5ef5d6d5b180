/*
 * Turns the text of a configuration value into the kind that a caller asks for, with one reader
 * for each kind. Kinds with a structure are parsed as JSON and throw when the shape is wrong,
 * while a single number that can't be read gives undefined. The map readers share one path: parse,
 * check that it is a map, then convert entry by entry.
 */
import { type CountryEntry, parseCorridors } from './parseCorridors';

/** What a configuration value can be read as. */
export interface ConfigKinds {
  text: string;
  integer: number;
  number: number;
  boolean: boolean;
  list: readonly unknown[];
  map: Readonly<Record<string, unknown>>;
  /** Suggested amounts; null stands for one that is no whole number. */
  amounts: readonly unknown[];
  corridors: readonly CountryEntry[];
  textMap: Readonly<Record<string, string>>;
  textMaps: readonly Readonly<Record<string, string>>[];
  numberMap: Readonly<Record<string, number>>;
}

/**
 * Compared in lower case but untrimmed: "ON" is true, while "1", " on" and any other word are
 * false, not undefined.
 */
const YES = new Set(['true', 'enabled', 'on', 'active']);

/** Each reader takes the back end's text and fails, or gives nothing, when that text is of another kind. */
export const readConfig: { [K in keyof ConfigKinds]: (text: string) => ConfigKinds[K] | undefined } = {
  text: (text) => text,
  integer: (text) => (/^\s*[+-]?\d+\s*$/.test(text) ? Number(text) : undefined),
  // Number('') is 0, so blank text has to be ruled out first. "1e3" passes as 1000, though the
  // integer reader refuses it.
  number: (text) => (text.trim() && Number.isFinite(Number(text)) ? Number(text) : undefined),
  boolean: (text) => YES.has(text.toLowerCase()),
  list: readList,
  map: readMap,
  // '["10", "x", 5]' becomes [10, null, 5]: places are kept, and what is no text passes unchecked.
  amounts: (text) =>
    readList(text).map((each) => (typeof each === 'string' ? (readConfig.integer(each) ?? null) : each)),
  corridors: parseCorridors,
  textMap: (text) => mapValues(readMap(text), onlyText),
  // Values of other types become text here, whereas textMap throws on them.
  textMaps: (text) => readList(text).map((each) => mapValues(onlyMap(each), String)),
  numberMap: (text) => mapValues(readMap(text), onlyNumber),
};

function readList(text: string): readonly unknown[] {
  const value: unknown = JSON.parse(text);
  if (!Array.isArray(value)) throw new Error('No list');
  return value;
}

function readMap(text: string): Readonly<Record<string, unknown>> {
  return onlyMap(JSON.parse(text));
}

function onlyMap(value: unknown): Readonly<Record<string, unknown>> {
  // typeof says 'object' for null and for lists too.
  if (typeof value !== 'object' || value === null || Array.isArray(value)) throw new Error('No map');
  return value as Record<string, unknown>;
}

function onlyText(value: unknown): string {
  if (typeof value !== 'string') throw new Error('No text');
  return value;
}

/**
 * "12" counts as 12; one entry that is no number fails the whole map.
 */
function onlyNumber(value: unknown): number {
  const number = typeof value === 'string' ? readConfig.number(value) : value;
  if (typeof number !== 'number') throw new Error('No number');
  return number;
}

function mapValues<T>(
  map: Readonly<Record<string, unknown>>,
  read: (value: unknown) => T,
): Readonly<Record<string, T>> {
  return Object.fromEntries(Object.entries(map).map(([key, value]) => [key, read(value)]));
}
