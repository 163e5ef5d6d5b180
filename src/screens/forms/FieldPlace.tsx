import type { ComponentChildren, CSSProperties } from 'preact';
import flow from '../kinds/layout/flow.module.css';
import styles from './FieldPlace.module.css';

interface FieldPlaceProps {
  children: ComponentChildren;
  /** What follows is for fields without a box around them, which would show it itself. */
  label?: string;
  labelStyle?: CSSProperties;
  error?: string | null;
}

/** Tells the form which of the page's controls are answers of its own. */
export function FieldPlace({ children, label, labelStyle, error }: FieldPlaceProps) {
  return (
    <div class={`${styles.field} ${flow.wide}`} data-field>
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
