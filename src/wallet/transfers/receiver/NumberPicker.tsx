import type { Signal } from '@preact/signals';
import type { ComponentChildren, ComponentProps } from 'preact';
import { useEffect, useRef } from 'preact/hooks';
import { translate } from '../../../core/translations/translate';
import { ContactWrapper } from '../../../widgets/contacts/ContactWrapper';
import { AppTextField } from '../../../widgets/fields/AppTextField';
import styles from './NumberPicker.module.css';

interface NumberPickerProps extends Omit<ComponentProps<typeof ContactWrapper>, 'searchText'> {
  /** What is typed: a number, or a name to look for. */
  typed: Signal<string>;
  onType: (text: string) => void;
  /** Why the number won't do. */
  error?: string | null;
  prefix?: ComponentChildren;
  takesFocus?: boolean;
}

/** Asks for somebody's number: a field over the people whom it may be for. */
export function NumberPicker({ typed, onType, error, prefix, takesFocus, ...people }: NumberPickerProps) {
  const place = useRef<HTMLDivElement>(null);
  useEffect(() => {
    if (takesFocus) place.current?.querySelector('input')?.focus();
  }, []);
  return (
    <div ref={place} class={styles.picker}>
      <AppTextField
        label={translate('ENTER_PHONE_NUMBER')}
        value={typed}
        onChange={onType}
        error={error}
        prefix={prefix}
        autoComplete="off"
        required
      />
      <div class={styles.people}>
        <ContactWrapper {...people} searchText={typed.value} />
      </div>
    </div>
  );
}
