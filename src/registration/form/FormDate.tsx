import { addDays } from 'date-fns';
import { serverNow } from '../../core/serverTime';
import { showDatePicker } from '../../widgets/dates/showDatePicker';
import type { Answer } from '../answers/Answer';
import { PickedDate } from '../answers/answerFields';

const OLDEST_DAYS = 36_500;

interface FormDateProps {
  answer: Answer;
  /** How far the calendar reaches beyond today. */
  daysAhead?: number;
  /** Where the calendar opens; at today, when absent. */
  opensAt?: Date;
}

export function FormDate({ answer, daysAhead = 0, opensAt }: FormDateProps) {
  const today = serverNow();
  const range = { first: addDays(today, -OLDEST_DAYS), last: addDays(today, daysAhead) };
  return (
    <PickedDate
      answer={answer}
      pick={(title, chosen) => showDatePicker({ ...range, title, chosen, opensAt })}
    />
  );
}
