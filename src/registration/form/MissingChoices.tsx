import { translate } from '../../core/translations/translate';
import { ProblemNotice } from '../../widgets/sections/ProblemNotice';
import type { RegistrationForm } from './RegistrationForm';

/** Nobody can answer a question whose choices have not come. */
export function MissingChoices({ form }: { form: RegistrationForm }) {
  if (!form.lacksChoices) return null;
  return (
    <ProblemNotice problem={translate('SELF_SUBSCRIPTION.NO_CHOICES')} onRetry={() => form.loadOptions()} />
  );
}
