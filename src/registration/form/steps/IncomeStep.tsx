import { translate } from '../../../core/translations/translate';
import { FormChoice } from '../FormChoice';
import type { RegistrationForm } from '../RegistrationForm';

export function IncomeStep({ form }: { form: RegistrationForm }) {
  return (
    <>
      <h2>{translate('SELF_SUBSCRIPTION.STEPPER.ADDITIONAL_INFO')}</h2>
      <FormChoice form={form} question="profession" />
      <FormChoice form={form} question="sourceOfIncome" />
      <FormChoice form={form} question="annualIncome" />
    </>
  );
}
