import type { CSSProperties } from 'preact';
import { fieldsOf, isRecord } from '../../core/values/fieldReaders';
import { tryParseNumber } from '../../core/values/tryParseNumber';
import { isNumber, isSkippedScriptText, runScriptSafely, scriptNumber, scriptText } from '../../script';
import { resolveValue } from '../scripts/resolveValue';
import { readColor, readInsets } from './looks';
import type { Place } from './Place';

/** Reads one attribute of an element, where null mostly means the same as none. Fails on what makes no sense. */
export type AttributeType<Value> = (raw: unknown, place: Place) => Value;

/** An element as the platform describes it. */
export type ScreenNode = Readonly<Record<string, unknown>>;

const typed =
  <Value>(name: string, fits: (raw: unknown) => raw is Value) =>
  (raw: unknown): Value | undefined => {
    if (raw === undefined || raw === null) return undefined;
    if (fits(raw)) return raw;
    throw new TypeError(`${JSON.stringify(raw)} is no ${name}`);
  };

export const json = (raw: unknown): unknown => raw;
export const text = typed('text', (raw): raw is string => typeof raw === 'string');
export const number = typed('number', (raw): raw is number => typeof raw === 'number');
export const boolean = typed('truth value', (raw): raw is boolean => typeof raw === 'boolean');
export const node = typed('element', (raw): raw is ScreenNode => isRecord(raw));
export const nodes = typed('list', (raw): raw is readonly unknown[] => Array.isArray(raw));

export function required<Value>(type: AttributeType<Value>): AttributeType<NonNullable<Value>> {
  return (raw, place) => {
    const value = type(raw, place);
    if (value === undefined || value === null) throw new TypeError('An attribute is missing');
    return value;
  };
}

export function or<Value>(
  type: AttributeType<Value | undefined>,
  otherwise: NoInfer<Value>,
): AttributeType<Value> {
  return (raw, place) => type(raw, place) ?? otherwise;
}

export const flag = or(boolean, false);

/** One of a few names; any other text means the same as none. */
export function oneOf<Value>(table: Readonly<Record<string, Value>>) {
  return (raw: unknown): Value | undefined =>
    typeof raw === 'string' && Object.hasOwn(table, raw) ? table[raw] : undefined;
}

/** What an expression or a key stands for, computed again whenever something around the element is built anew. */
export const value: AttributeType<unknown> = (raw, place) => {
  if (typeof raw !== 'string' || !/^\s*[$%]/.test(raw)) return raw ?? undefined;
  place.builds.value;
  return resolveValue(raw, place.context) ?? undefined;
};

export const textValue: AttributeType<string | undefined> = (raw, place) => {
  const resolved = value(raw, place);
  return resolved === undefined ? undefined : scriptText(resolved);
};

export const numberValue: AttributeType<number | undefined> = (raw, place) => {
  const resolved = value(raw, place);
  if (isNumber(resolved)) return scriptNumber(resolved);
  return typeof resolved === 'string' ? tryParseNumber(resolved) : undefined;
};

/** Nothing for a text that is never run. */
export const script = (raw: unknown): string | undefined => {
  const source = text(raw);
  return isSkippedScriptText(source) ? undefined : source;
};

/** Whether a script says true now. */
export const condition: AttributeType<boolean> = (raw, place) => {
  if (typeof raw !== 'string' || isSkippedScriptText(raw)) return false;
  place.builds.value;
  return runScriptSafely(raw, place.context) === true;
};

/** As a style sheet takes it, like all that follow. */
export const color = (raw: unknown): string | undefined => {
  const name = text(raw);
  return name === undefined ? undefined : readColor(name);
};

export const insets = (raw: unknown): string | undefined => {
  const sides = text(raw);
  return sides === undefined ? undefined : readInsets(sides);
};

type Alignment = Pick<CSSProperties, 'justifyContent' | 'alignItems'>;

const alignments: Record<string, Alignment> = { center: { justifyContent: 'center', alignItems: 'center' } };
for (const [row, alignItems] of [
  ['top', 'start'],
  ['center', 'center'],
  ['bottom', 'end'],
] as const) {
  for (const [column, justifyContent] of [
    ['Left', 'start'],
    ['Center', 'center'],
    ['Right', 'end'],
  ] as const) {
    alignments[row + column] = { justifyContent, alignItems };
  }
}

/** "topLeft" to "bottomRight"; "center" in the middle. */
export const alignment = oneOf(alignments);

const SCREEN = { width: 'min(100vw, 430px)', height: '100dvh' };

/** Width and height of the "size" of an element: numbers, or parts of the screen such as "50%". */
export const size: AttributeType<Partial<Record<keyof typeof SCREEN, string>>> = (raw, place) => {
  const given = fieldsOf(raw);
  const lengthOf = (side: keyof typeof SCREEN) => {
    const length = given[side];
    if (typeof length !== 'string') return typeof length === 'number' ? `${length}px` : undefined;
    const [, percent] = /^(-?\d+)%$/.exec(length) ?? [];
    if (percent) return `calc(${SCREEN[side]} * ${Number(percent) / 100})`;
    const pixels = length.endsWith('%') ? undefined : numberValue(length, place);
    return pixels === undefined ? undefined : `${pixels}px`;
  };
  return { width: lengthOf('width'), height: lengthOf('height') };
};
