import { addDays } from 'date-fns';
import { serverNow } from '../../core/serverTime';
import { formatIsoDate } from '../../widgets/dates/dateTexts';
import { showDatePicker } from '../../widgets/dates/showDatePicker';
import type { Answer } from '../answers/Answer';
import { PickedDate } from '../answers/answerFields';

const OLDEST_DAYS = 36_500;

interface FormDateProps {
  answer: Answer;
  /** How far the calendar reaches beyond today. */
  daysAhead?: number;
}

export function FormDate({ answer, daysAhead = 0 }: FormDateProps) {
  const today = serverNow();
  const range = { first: addDays(today, -OLDEST_DAYS), last: addDays(today, daysAhead) };
  return (
    <PickedDate
      answer={answer}
      pick={(title, chosen) => showDatePicker({ ...range, title, chosen })}
      write={formatIsoDate}
    />
  );
}
