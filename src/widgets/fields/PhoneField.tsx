import { AppTextField } from './AppTextField';
import type { PhoneEntry } from './PhoneEntry';

interface PhoneFieldProps {
  entry: PhoneEntry;
  label: string;
  required?: boolean;
  autoFocus?: boolean;
}

/** Asks for a phone number, however it is written. */
export function PhoneField({ entry, ...look }: PhoneFieldProps) {
  return (
    <AppTextField
      {...look}
      value={entry.text}
      error={entry.problem.value ?? entry.mistake}
      onChange={() => {
        entry.problem.value = undefined;
      }}
      mask={entry.edit}
      inputMode="tel"
    />
  );
}
