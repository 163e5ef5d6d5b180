/*
 * Shows three questions about work and income, each answered by a choice. The answers live in the
 * form, so the step needs no SelfRegistration.
 */
import { translate } from '../../../core/translations/translate';
import { ChosenAnswer } from '../../answers/answerFields';
import type { RegistrationForm } from '../RegistrationForm';

export function IncomeStep({ form: { answers } }: { form: RegistrationForm }) {
  return (
    <>
      <h2>{translate('SELF_SUBSCRIPTION.STEPPER.ADDITIONAL_INFO')}</h2>
      <ChosenAnswer answer={answers.profession} />
      <ChosenAnswer answer={answers.sourceOfIncome} />
      <ChosenAnswer answer={answers.annualIncome} />
    </>
  );
}
