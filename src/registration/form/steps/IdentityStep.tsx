import { translate } from '../../../core/translations/translate';
import { ActionButton } from '../../../widgets/sheets/ActionButton';
import { ChosenAnswer, TypedAnswer } from '../../answers/answerFields';
import { DocumentTypeField } from '../DocumentTypeField';
import { FormChoice } from '../FormChoice';
import { FormDate } from '../FormDate';
import { ScanCard } from '../ScanCard';
import type { SelfRegistration } from '../SelfRegistration';
import styles from './steps.module.css';

export function IdentityStep({ registration }: { registration: SelfRegistration }) {
  const { form } = registration;
  const { answers, options, documentType } = form;
  return (
    <>
      {options.problem && !options.isLoading && (
        <div class={styles.notice} role="status">
          <p>{translate('SELF_SUBSCRIPTION.NO_CHOICES')}</p>
          <ActionButton label={translate('TRY_AGAIN')} onTap={() => form.loadOptions()} />
        </div>
      )}
      <ChosenAnswer
        answer={answers.nationality}
        options={form.optionsFor('nationality')}
        onChoose={(country) => form.chooseNationality(country)}
      />
      <DocumentTypeField form={form} />
      {documentType.value && <ScanCard registration={registration} type={documentType.value} />}
      <h2>{translate('SELF_SUBSCRIPTION.STEPPER.INFO')}</h2>
      <FormChoice form={form} question="civilite" />
      <TypedAnswer answer={answers.lastName} />
      <TypedAnswer answer={answers.firstName} />
      <TypedAnswer answer={answers.middleName} />
      <FormChoice form={form} question="gender" />
      <FormDate answer={answers.dateOfbirth} />
      <TypedAnswer answer={answers.placeOfBirth} />
      <FormChoice form={form} question="statut_matrimonial" />
    </>
  );
}
