import type { ComponentChildren, CSSProperties } from 'preact';
import flow from '../kinds/layout/flow.module.css';
import styles from './FieldPlace.module.css';

interface FieldPlaceProps {
  children: ComponentChildren;
  /** One with rules. */
  field?: { leave(place: HTMLElement): void };
  /** The look of a field that gives other elements their room. */
  room?: string;
  /** What follows is for fields without a box around them, which would show it itself. */
  label?: string;
  labelStyle?: CSSProperties;
  error?: string | null;
}

/** Tells the form which of the page's controls are answers of its own. */
export function FieldPlace({ children, field, room = '', label, labelStyle, error }: FieldPlaceProps) {
  return (
    <div
      class={`${styles.field} ${room} ${flow.wide}`}
      data-field
      onFocusOut={({ currentTarget }) => field?.leave(currentTarget)}
    >
      {label && (
        <span class={styles.label} style={labelStyle}>
          {label}
        </span>
      )}
      {children}
      {error && (
        <p class={styles.error} role="alert">
          {error}
        </p>
      )}
    </div>
  );
}
