import type { Signal } from '@preact/signals';
import type { ComponentChildren, InputHTMLAttributes, RefObject } from 'preact';
import { useId, useRef } from 'preact/hooks';
import { AppIcon, type IconName } from '../icons/AppIcon';
import styles from './AppTextField.module.css';
import { errorId, FieldFrame, type FieldLook } from './FieldFrame';
import { type EditRule, maskEdit, type TextEdit } from './inputMask';

interface AppTextFieldProps extends FieldLook {
  /** Holds the text as it is shown; typing changes it, and so may the page's store. */
  value: Signal<string>;
  /** After each change by the customer. */
  onChange?: (text: string) => void;
  /** The customer is done with it, for now. */
  onLeave?: () => void;
  hint?: string;
  icon?: IconName;
  prefix?: ComponentChildren;
  suffix?: ComponentChildren;
  /** Such as "00-00-00-00", or a rule that gives what the field shows after an edit. */
  mask?: string | EditRule;
  /** How many the field has room for at first; it grows with a longer text. One, when absent. */
  lines?: number;
  /** How many it grows to; it scrolls from there on. */
  mostLines?: number;
  inputMode?: 'text' | 'numeric' | 'decimal' | 'tel' | 'email' | 'search' | 'url';
  type?: 'text' | 'password' | 'date';
  maxLength?: number;
  disabled?: boolean;
  readOnly?: boolean;
  autoFocus?: boolean;
  autoComplete?: string;
  onTap?: () => void;
  /** The control itself, for a page that leads the customer to it. */
  control?: RefObject<TextControl | null>;
}

type TextControl = HTMLInputElement | HTMLTextAreaElement;

export function AppTextField(props: AppTextFieldProps) {
  const { label, value, onChange, hint, error, labelStyle, boxStyle, ...rest } = props;
  const {
    icon,
    prefix,
    suffix,
    mask,
    lines = 1,
    mostLines,
    autoFocus,
    onTap,
    onLeave,
    control,
    ...attributes
  } = rest;
  const Control = (lines > 1 ? 'textarea' : 'input') as 'input';
  const id = useId();
  const before = useRef<TextEdit>({ text: '', caret: 0 });

  function remember({ currentTarget: input }: { currentTarget: TextControl }): void {
    before.current = readEdit(input);
  }

  function change({ currentTarget: input }: { currentTarget: TextControl }): void {
    if (mask) showEdit(input, applyMask(mask, before.current, readEdit(input)));
    // The mask has refused a sign.
    if (input.value === value.peek()) return;
    value.value = input.value;
    onChange?.(input.value);
  }

  /** A field that only opens something answers the keys of a button, too. */
  function press(event: KeyboardEvent): void {
    if (!props.readOnly || !['Enter', ' '].includes(event.key)) return;
    event.preventDefault();
    onTap?.();
  }

  return (
    <FieldFrame {...{ id, label, error, labelStyle, boxStyle }} required={props.required}>
      {icon && <AppIcon class={styles.icon} name={icon} size={20} />}
      {prefix && <span class={styles.prefix}>{prefix}</span>}
      <Control
        {...(attributes as InputHTMLAttributes<HTMLInputElement>)}
        {...(lines > 1 && { style: { '--lines': lines, '--most-lines': mostLines } })}
        ref={control as RefObject<HTMLInputElement>}
        id={id}
        class={styles.input}
        placeholder={hint}
        autofocus={autoFocus}
        value={value.value}
        aria-invalid={Boolean(error)}
        aria-describedby={error ? errorId(id) : undefined}
        aria-haspopup={props.readOnly && 'dialog'}
        onClick={onTap}
        onKeyDown={press}
        onBeforeInput={remember}
        onInput={change}
        onBlur={onLeave}
      />
      {suffix && <span class={styles.suffix}>{suffix}</span>}
    </FieldFrame>
  );
}

function applyMask(mask: string | EditRule, before: TextEdit, after: TextEdit): TextEdit {
  return typeof mask === 'string' ? maskEdit(mask, before, after) : mask(before, after);
}

function readEdit(input: TextControl): TextEdit {
  return { text: input.value, caret: input.selectionStart ?? input.value.length };
}

function showEdit(input: TextControl, { text, caret }: TextEdit): void {
  if (text === input.value) return;
  input.value = text;
  input.setSelectionRange(caret, caret);
}
