import type { Signal } from '@preact/signals';
import { useState } from 'preact/hooks';
import { translate } from '../../core/translations/translate';
import { AppTextField } from '../../widgets/fields/AppTextField';
import { HeaderButton } from '../../widgets/frames/HeaderButton';

interface PinFieldProps {
  label: string;
  value: Signal<string>;
  onChange?: () => void;
  error?: string | null;
}

/** A PIN to type; its digits show only when the customer wants it. */
export function PinField(props: PinFieldProps) {
  const [isShown, show] = useState(false);
  return (
    <AppTextField
      {...props}
      type={isShown ? 'text' : 'password'}
      inputMode="numeric"
      autoComplete="off"
      suffix={
        <HeaderButton
          icon={isShown ? 'eye-off' : 'eye'}
          // A form may ask for several.
          label={translate(isShown ? 'PIN_FIELD.HIDE' : 'PIN_FIELD.SHOW', { params: { LABEL: props.label } })}
          onTap={() => show(!isShown)}
        />
      }
    />
  );
}
