import type { ComponentChildren, CSSProperties, RefObject } from 'preact';
import { useEffect, useMemo, useRef, useState } from 'preact/hooks';
import { fieldsOf, isRecord } from '../../core/values/fieldReaders';
import { afterFrame } from '../../platform/frames';
import { runScriptSafelyAsync } from '../../script';
import type { FieldLook } from '../../widgets/fields/FieldFrame';
import { contrast } from '../../widgets/theme/readableColors';
import { FieldStore } from '../answers/FieldStore';
import { readValidator } from '../answers/readValidator';
import { noteField } from '../authors/tellAuthor';
import { condition, flag, json, node, required, script, text, textValue } from '../format/attributes';
import { drawNode } from '../format/drawNode';
import { readColor, readCorners, readTextStyle } from '../format/looks';
import type { Place } from '../format/Place';
import { useAfterBuild } from '../format/useAfterBuild';
import { useFollower } from '../format/useFollower';
import { followChanges } from '../scripts/followChanges';

/** What every field of a form may say about itself. */
export const fieldAttributes = {
  name: required(text),
  onChange: script,
  disableIf: condition,
  validator: json,
  autofocus: flag,
  labelText: textValue,
  hint: textValue,
  leading: node,
  trailing: node,
  decoration: json,
};

interface FieldOptions<Value> {
  name: string;
  /** What the field starts with. */
  value: Value;
  onChange?: string;
  validator?: unknown;
  /** Makes a value of the field from what a script gives. */
  read?: (given: unknown) => Value;
  hold?: (value: Value) => unknown;
  /** When scripts hear of the answer that the field starts with, if there is one. */
  tells?: 'at first' | 'after builds' | false;
  /** Where fields wait before they tell. */
  beforeOnChange?: (run: () => void) => void;
  /** The control that takes the keyboard's focus. */
  control?: RefObject<HTMLElement | null>;
  autofocus?: boolean;
}

/** The field's store, which stays the same however often the page around it is built anew. */
export function useField<Value>(place: Place, options: FieldOptions<Value>): FieldStore<Value> {
  const { context, form } = place;
  const { name, value, validator, read, hold, control, autofocus } = options;
  const follower = useFollower(place);
  const latest = useRef(options);
  latest.current = options;
  const isEcho = useRef(false);
  const [runScript] = useState(() =>
    followChanges(() => {
      const script = () => runScriptSafelyAsync(latest.current.onChange ?? null, context);
      return isEcho.current ? follower.run(script) : script();
    }),
  );
  const tell = () => {
    isEcho.current = false;
    context.data.settling.noteAct();
    const { beforeOnChange } = latest.current;
    if (beforeOnChange) beforeOnChange(runScript);
    else void runScript();
  };

  const [field] = useState(() => {
    const store = new FieldStore<Value>({ name, value, form, read, hold, onChange: tell });
    store.control = control;
    store.register(context.interpreter);
    return store;
  });
  field.validate = useMemo(() => readValidator(validator, context), [validator, context]);
  useEffect(() => () => field.dispose(), [field]);
  if (import.meta.env.DEV) useEffect(() => noteField(context.data.page.code, form, name), [field]);
  useEffect(() => {
    if (!autofocus) return;
    // Once a new page has taken it, and never from a field that somebody types in.
    return afterFrame(() => {
      if (!document.activeElement?.closest('[data-field]')) control?.current?.focus();
    });
  }, []);
  const hasTold = useRef(false);
  useAfterBuild(follower.build, () => {
    const { tells } = latest.current;
    const isWanted =
      tells === 'after builds' || (tells === 'at first' && !hasTold.current && isAnswer(field.value.peek()));
    hasTold.current = true;
    if (!isWanted) return;
    isEcho.current = true;
    void runScript();
  });
  return field;
}

function isAnswer(value: unknown): boolean {
  return value !== null && !(Array.isArray(value) && value.length === 0);
}

interface Decorated {
  labelText?: string;
  hint?: string;
  leading?: unknown;
  trailing?: unknown;
  decoration?: unknown;
}

/** How a field is dressed: its label, and what lies before and after the control. */
export function readDecoration(
  { labelText = '', hint, leading, trailing, decoration }: Decorated,
  place: Place,
): FieldLook & { hint?: string; prefix?: ComponentChildren; suffix?: ComponentChildren } {
  const own = fieldsOf(decoration);
  const labelStyle = readTextStyle(own.labelStyle);
  return {
    label: labelText,
    hint: hint ?? (typeof own.hint === 'string' ? own.hint : undefined),
    prefix: drawNode(leading, place) ?? undefined,
    suffix: drawNode(trailing, place) ?? undefined,
    labelStyle: { ...labelStyle, color: labelColor(labelStyle) },
    boxStyle: readBox(own),
  };
}

/** That of the theme, unless it would be lost: on a coloured ground, or where their own is made for a dark picture. */
function labelColor({ color = 'currentcolor' }: CSSProperties): string {
  const own = String(color);
  const isLight = /^#.{6}/.test(own) && contrast(own, '#ffffff') < 1.5;
  return isLight || /--color-(on-(?!surface)|surface)/.test(own) ? own : `var(--color-label, ${own})`;
}

function readBox({ border, filled }: Readonly<Record<string, unknown>>): CSSProperties {
  const fill = typeof filled === 'string' && /^(#|theme:)/.test(filled) ? readColor(filled) : undefined;
  const isDrawn = isRecord(border) && typeof border.type === 'string';
  const room = fill || isDrawn ? { padding: '0 var(--space-3)' } : {};
  return { ...room, background: fill, ...(isDrawn && readLine(border)) };
}

function readLine({ type, side, radius }: Readonly<Record<string, unknown>>): CSSProperties {
  const { color, width = 0, style } = fieldsOf(side);
  // It may be written without its "#".
  const ink = typeof color === 'string' && style !== 0 && readColor(color.replace(/^[\da-f]+$/i, '#$&'));
  const line = ink ? `${Number(width)}px solid ${ink}` : undefined;
  if (type === 'underline') return { borderWidth: '0 0 1px', borderBottom: line, borderRadius: '0' };
  return { border: line, borderRadius: typeof radius === 'string' ? readCorners(radius) : undefined };
}
