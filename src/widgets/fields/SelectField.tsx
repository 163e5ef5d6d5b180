import type { ComponentChildren, CSSProperties } from 'preact';
import { useId } from 'preact/hooks';
import { AppIcon, type IconName } from '../icons/AppIcon';
import { FieldFrame, type FieldLook } from './FieldFrame';
import styles from './SelectField.module.css';

export interface SelectOption {
  value: string;
  label: string;
  disabled?: boolean;
}

interface SelectFieldProps extends FieldLook {
  options: readonly SelectOption[];
  /** Nothing until the customer has chosen. */
  value: string | undefined;
  onChange: (value: string) => unknown;
  /** Stands in the field until then. */
  hint?: string;
  icon?: IconName;
  disabled?: boolean;
  /** For pages that the operator draws, as all that makes a field look its own way. */
  textStyle?: CSSProperties;
  prefix?: ComponentChildren;
  arrow?: ComponentChildren;
}

/** One answer out of a list, picked in the phone's own way. */
export function SelectField(props: SelectFieldProps) {
  const { options, onChange, hint, icon, disabled, textStyle, prefix, arrow, ...look } = props;
  // A list that comes anew may lack what was chosen.
  const value = options.find((option) => option.value === props.value)?.value;
  const id = useId();
  return (
    <FieldFrame id={id} {...look}>
      <select
        id={id}
        class={styles.select}
        aria-label={look.label ? undefined : hint}
        required={look.required}
        disabled={disabled}
        value={value ?? ''}
        data-empty={value === undefined}
        data-icon={Boolean(icon || prefix)}
        style={textStyle}
        onChange={({ currentTarget }) => onChange(currentTarget.value)}
      >
        {value === undefined && (
          <option value="" disabled selected>
            {hint}
          </option>
        )}
        {options.map((option) => (
          <option key={option.value} value={option.value} disabled={option.disabled}>
            {option.label}
          </option>
        ))}
      </select>
      {(icon || prefix) && (
        <span class={styles.icon}>{icon ? <AppIcon name={icon} size={20} /> : prefix}</span>
      )}
      <span class={styles.arrow}>{arrow ?? <AppIcon name="chevron-down" size={20} />}</span>
    </FieldFrame>
  );
}
