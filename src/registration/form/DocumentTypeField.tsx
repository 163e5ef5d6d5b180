import { ChosenAnswer } from '../answers/answerFields';
import type { SelfRegistration } from './SelfRegistration';

/** Asked before the card is scanned, and shown again where its photos are taken. */
export function DocumentTypeField({ registration }: { registration: SelfRegistration }) {
  const { form } = registration;
  return (
    <ChosenAnswer
      answer={form.answers.documentType}
      onChoose={(code) => registration.chooseDocumentType(code)}
    />
  );
}
