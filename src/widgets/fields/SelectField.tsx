import { useId } from 'preact/hooks';
import { AppIcon } from '../icons/AppIcon';
import styles from './SelectField.module.css';

export interface SelectOption {
  value: string;
  label: string;
}

interface SelectFieldProps {
  label: string;
  options: readonly SelectOption[];
  /** Nothing until the customer has chosen. */
  value: string | undefined;
  onChange: (value: string) => unknown;
  /** Stands in the field until then. */
  hint?: string;
  required?: boolean;
}

/** One answer out of a list, picked in the phone's own way. */
export function SelectField({ label, options, value, onChange, hint, required }: SelectFieldProps) {
  const id = useId();
  return (
    <div class={styles.field}>
      <label for={id}>
        {label}
        {required && (
          <span class={styles.star} aria-hidden="true">
            *
          </span>
        )}
      </label>
      <div class={styles.box}>
        <select
          id={id}
          required={required}
          value={value ?? ''}
          data-empty={value === undefined}
          onChange={({ currentTarget }) => onChange(currentTarget.value)}
        >
          {value === undefined && (
            <option value="" disabled>
              {hint}
            </option>
          )}
          {options.map((option) => (
            <option key={option.value} value={option.value}>
              {option.label}
            </option>
          ))}
        </select>
        <AppIcon name="chevron-down" size={20} class={styles.arrow} />
      </div>
    </div>
  );
}
