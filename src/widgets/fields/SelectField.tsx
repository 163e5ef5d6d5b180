import { useId } from 'preact/hooks';
import { AppIcon, type IconName } from '../icons/AppIcon';
import { errorId, FieldFrame, type FieldLook } from './FieldFrame';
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
}

/** One answer out of a list, picked in the phone's own way. */
export function SelectField(props: SelectFieldProps) {
  const { options, onChange, hint, icon, disabled, ...look } = props;
  // A list that comes anew may lack what was chosen.
  const value = options.find((option) => option.value === props.value)?.value;
  const id = useId();
  return (
    <FieldFrame id={id} {...look}>
      <select
        id={id}
        class={styles.select}
        aria-label={look.label ? undefined : hint}
        aria-invalid={Boolean(look.error)}
        aria-describedby={look.error ? errorId(id) : undefined}
        required={look.required}
        disabled={disabled}
        value={value ?? ''}
        data-empty={value === undefined}
        data-icon={Boolean(icon)}
        onChange={({ currentTarget }) => onChange(currentTarget.value)}
      >
        <Options options={options} value={value} hint={hint} />
      </select>
      {icon && <AppIcon name={icon} size={20} class={styles.icon} />}
      <AppIcon name="chevron-down" size={20} class={styles.arrow} />
    </FieldFrame>
  );
}

/** What a list offers, and what stands there until something is chosen. */
export function Options({ options, value, hint }: Pick<SelectFieldProps, 'options' | 'value' | 'hint'>) {
  return (
    <>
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
    </>
  );
}
