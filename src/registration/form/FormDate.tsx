import { addDays } from 'date-fns';
import { formatIsoDate } from '../../widgets/dates/dateTexts';
import { showDatePicker } from '../../widgets/dates/showDatePicker';
import type { Answer } from '../answers/Answer';
import { PickedDate } from '../answers/answerFields';

const OLDEST_DAYS = 36_500;

interface FormDateProps {
  answer: Answer;
  /** Today, when absent. */
  latest?: Date;
}

export function FormDate({ answer, latest }: FormDateProps) {
  const today = new Date();
  const range = { first: addDays(today, -OLDEST_DAYS), last: latest ?? today };
  return (
    <PickedDate
      answer={answer}
      pick={(title, chosen) => showDatePicker({ ...range, title, chosen })}
      write={formatIsoDate}
    />
  );
}
