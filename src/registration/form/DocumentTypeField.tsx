import { ChosenAnswer } from '../answers/answerFields';
import type { RegistrationForm } from './RegistrationForm';

/** Asked before the card is scanned, and shown again where its photos are taken. */
export function DocumentTypeField({ form }: { form: RegistrationForm }) {
  return (
    <ChosenAnswer
      answer={form.answers.documentType}
      options={form.offeredTypes.value.map(({ code, label }) => ({ name: label, value: code }))}
    />
  );
}
