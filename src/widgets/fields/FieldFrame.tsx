import type { ComponentChildren, CSSProperties } from 'preact';
import { useEffect, useRef } from 'preact/hooks';
import { showWhole } from '../sheets/followKeyboard';
import styles from './FieldFrame.module.css';

export interface FieldLook {
  label: string;
  required?: boolean;
  /** Shown beneath the field, which is marked as wrong. */
  error?: string | null;
  /** For pages that the operator draws. */
  labelStyle?: CSSProperties;
  boxStyle?: CSSProperties;
}

interface FieldFrameProps extends FieldLook {
  /** That of the control within. */
  id: string;
  children: ComponentChildren;
}

/** What all fields have in common: a label, a box around the control, and what is wrong with the answer. */
export function FieldFrame(props: FieldFrameProps) {
  const { id, label, required, error, labelStyle, boxStyle, children } = props;
  const field = useRef<HTMLDivElement>(null);
  useEffect(() => {
    if (error && field.current?.contains(document.activeElement)) showWhole(field.current);
  }, [error]);
  return (
    <div ref={field} class={styles.field} data-field>
      {label && (
        <label class={styles.label} style={labelStyle} for={id}>
          {label}
          {required && <RequiredMark />}
        </label>
      )}
      <div class={`${styles.box} ${error ? styles.wrong : ''}`} style={boxStyle} {...forwardTaps(id)}>
        {children}
      </div>
      {error && (
        <p class={styles.error} id={errorId(id)} role="alert">
          {error}
        </p>
      )}
    </div>
  );
}

export function RequiredMark() {
  return (
    <span class={styles.star} aria-hidden="true">
      *
    </span>
  );
}

export function errorId(id: string): string {
  return `${id}-error`;
}

/** An icon or a unit in the box belongs to the control: a tap on it is meant for that, and never closes the keyboard. */
function forwardTaps(id: string) {
  const isBeside = ({ target }: MouseEvent, controls: string) => !(target as Element).closest(controls);
  return {
    onMouseDown: (event: MouseEvent) => {
      if (isBeside(event, 'input, select, textarea')) event.preventDefault();
    },
    onClick: (event: MouseEvent) => {
      if (!isBeside(event, 'input, select, textarea, button')) return;
      const control = document.getElementById(id);
      control?.focus();
      control?.click();
    },
  };
}
