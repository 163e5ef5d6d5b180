import type { ComponentChildren } from 'preact';
import { translate } from '../../core/translations/translate';
import { FormPage } from '../../widgets/frames/FormPage';
import type { PinChange } from './PinChange';
import { PinField } from './PinField';

interface PinChangeFormProps {
  title: string;
  change: PinChange;
  children?: ComponentChildren;
}

/** The whole page on which a new PIN is chosen; what is given to it follows the fields. */
export function PinChangeForm({ title, change, children }: PinChangeFormProps) {
  const { currentPin, currentPinError, newPin, confirmation } = change;
  const asksCurrentPin = change.asksCurrentPin.value;
  return (
    <FormPage
      title={title}
      intro={asksCurrentPin ? undefined : translate('SETTINGS.CHOOSE_OWN_CODE')}
      submitLabel={translate('VALIDATE')}
      maySubmit={change.maySubmit.value}
      onSubmit={() => change.submit()}
    >
      {asksCurrentPin && (
        <PinField
          label={translate('SETTINGS.OLD_CODE')}
          value={currentPin}
          onChange={() => {
            currentPinError.value = null;
          }}
          error={currentPinError.value}
        />
      )}
      <PinField label={translate('SETTINGS.NEW_CODE')} value={newPin} />
      <PinField
        label={translate('SETTINGS.CONFIRM_CODE')}
        value={confirmation}
        error={change.differs.value ? translate('SETTINGS.IDENTICAL_PASSWORD') : null}
      />
      {children}
    </FormPage>
  );
}
