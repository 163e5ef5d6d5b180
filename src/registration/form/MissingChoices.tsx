import { translate } from '../../core/translations/translate';
import { ActionButton } from '../../widgets/sheets/ActionButton';
import styles from './MissingChoices.module.css';
import type { RegistrationForm } from './RegistrationForm';

/** Nobody can answer a question whose choices have not come. */
export function MissingChoices({ form }: { form: RegistrationForm }) {
  if (!form.lacksChoices) return null;
  return (
    <div class={styles.notice} role="status">
      <p>{translate('SELF_SUBSCRIPTION.NO_CHOICES')}</p>
      <ActionButton label={translate('TRY_AGAIN')} onTap={() => form.loadOptions()} />
    </div>
  );
}
