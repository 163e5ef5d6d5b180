/*
 * Asks who the customer is. Nationality and document type come before the personal questions,
 * because the card can be scanned once a type is chosen, and the scan fills in several of the
 * answers below.
 */
import { translate } from '../../../core/translations/translate';
import { youngestAdultsBirth } from '../../../widgets/dates/showDatePicker';
import { countryName } from '../../../widgets/format/countryName';
import { ChosenAnswer, TypedAnswer } from '../../answers/answerFields';
import type { NameValueOption } from '../../answers/NameValueOption';
import { DocumentTypeField } from '../DocumentTypeField';
import { FillInCard } from '../FillInCard';
import { FormDate } from '../FormDate';
import { ScanCard } from '../ScanCard';
import type { SelfRegistration } from '../SelfRegistration';

/**
 * Compared with the value of an option, not with its name, so the order holds in whatever language
 * the names are shown.
 */
const HOME = 'BW';

/** The back end has the countries in English only, and wants them back as it has sent them. Most people are from here. */
function inReadersLanguage(countries: readonly NameValueOption[]): readonly NameValueOption[] {
  // As a number it can be subtracted: if only the first of two countries is home, 0 - 1 gives -1
  // and puts it in front. Two others give 0, and the names decide.
  const isHome = ({ value }: NameValueOption) => Number(value === HOME);
  // The map makes a new array of new options, so neither the sorting nor the translated names
  // reach the form's own list, from which registrationRequest takes the name to send. A country
  // without a translation keeps the name it came with.
  return countries
    .map(({ name, value }) => ({ name: countryName(value) ?? name, value }))
    .sort((one, other) => isHome(other) - isHome(one) || one.name.localeCompare(other.name));
}

/**
 * A nationality goes through chooseNationality of the form instead of the field alone. Reading
 * documentType.value ties the step to that signal: as soon as a type is chosen, the step is drawn
 * again with the card scan.
 */
export function IdentityStep({ registration }: { registration: SelfRegistration }) {
  const { form } = registration;
  const { answers, documentType } = form;
  return (
    <>
      <FillInCard registration={registration} />
      <ChosenAnswer
        answer={answers.nationality}
        options={inReadersLanguage(answers.nationality.options)}
        onChoose={(country) => form.chooseNationality(country)}
      />
      <DocumentTypeField registration={registration} />
      {documentType.value && <ScanCard registration={registration} type={documentType.value} />}
      <h2>{translate('SELF_SUBSCRIPTION.STEPPER.INFO')}</h2>
      <ChosenAnswer answer={answers.civilite} />
      <TypedAnswer answer={answers.lastName} />
      <TypedAnswer answer={answers.firstName} />
      <TypedAnswer answer={answers.middleName} />
      <ChosenAnswer answer={answers.gender} />
      {/* Younger people may open an account, too, but they are few. */}
      <FormDate answer={answers.dateOfbirth} opensAt={youngestAdultsBirth()} />
      <TypedAnswer answer={answers.placeOfBirth} />
      <ChosenAnswer answer={answers.statut_matrimonial} />
    </>
  );
}
