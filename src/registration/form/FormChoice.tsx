import { ChosenAnswer } from '../answers/answerFields';
import type { Question, RegistrationForm } from './RegistrationForm';

/** A question whose answers the back end proposes. */
export function FormChoice({ form, question }: { form: RegistrationForm; question: Question }) {
  return <ChosenAnswer answer={form.answers[question]} options={form.optionsFor(question)} />;
}
