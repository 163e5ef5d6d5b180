import type { ComponentChildren } from 'preact';
import { translate } from '../../core/translations/translate';
import { AppScold } from '../../widgets/frames/AppScold';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { ActionButtonRow, OneButton } from '../../widgets/sheets/ActionButtonRow';
import styles from '../form.module.css';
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
  return (
    <AppScold
      header={<PageHeader title={title} />}
      bottom={
        <ActionButtonRow
          buttons={OneButton.OK}
          continueLabel={translate('VALIDATE')}
          continueDisabled={!change.maySubmit.value}
          onContinue={() => change.submit()}
        />
      }
    >
      <div class={styles.form}>
        {change.asksCurrentPin.value ? (
          <PinField
            label={translate('SETTINGS.OLD_CODE')}
            value={currentPin}
            onChange={() => {
              currentPinError.value = null;
            }}
            error={currentPinError.value}
          />
        ) : (
          <p class={styles.intro}>{translate('SETTINGS.CHOOSE_OWN_CODE')}</p>
        )}
        <PinField label={translate('SETTINGS.NEW_CODE')} value={newPin} />
        <PinField
          label={translate('SETTINGS.CONFIRM_CODE')}
          value={confirmation}
          error={change.differs.value ? translate('SETTINGS.IDENTICAL_PASSWORD') : null}
        />
        {children}
      </div>
    </AppScold>
  );
}
