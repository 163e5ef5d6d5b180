import { signal } from '@preact/signals';
import { translate } from '../../core/translations/translate';
import { dateOf } from '../../core/values/dateOf';
import { formatDayMonthYear, formatIsoDate } from '../../widgets/dates/dateTexts';
import { AppTextField } from '../../widgets/fields/AppTextField';
import { SelectField } from '../../widgets/fields/SelectField';
import type { Answer } from './Answer';
import type { NameValueOption } from './NameValueOption';

interface AnswerFieldProps {
  answer: Answer;
}

export function TypedAnswer({ answer }: AnswerFieldProps) {
  return (
    <AppTextField
      label={translate(answer.label)}
      value={answer.text}
      error={answer.problem}
      required={!answer.isOptional}
      autoComplete="off"
    />
  );
}

interface ChosenAnswerProps extends AnswerFieldProps {
  /** In another order, or other words. */
  options?: readonly NameValueOption[];
  /** Stores the choice itself, when given. */
  onChoose?: (value: string) => void;
}

export function ChosenAnswer({ answer, options = answer.options, onChoose }: ChosenAnswerProps) {
  const choose = (value: string) => {
    answer.text.value = value;
  };
  return (
    <SelectField
      label={translate(answer.label)}
      hint={translate('SELF_SUBSCRIPTION.CHOOSE')}
      options={options.map(({ name, value }) => ({ label: name, value }))}
      value={answer.text.value || undefined}
      onChange={onChoose ?? choose}
      error={answer.problem}
      required={!answer.isOptional}
    />
  );
}

interface PickedDateProps extends AnswerFieldProps {
  /** Opens the calendar. */
  pick: (title: string, chosen: Date | undefined) => Promise<Date | undefined>;
}

/** Shows the date as fields do, however the back end or the reader of cards has written it. */
export function PickedDate({ answer, pick }: PickedDateProps) {
  const text = answer.text.value;
  const chosen = dateOf(text);
  async function choose(): Promise<void> {
    const date = await pick(translate(answer.label), chosen);
    if (date) answer.text.value = formatIsoDate(date);
  }
  return (
    <AppTextField
      label={translate(answer.label)}
      value={signal(chosen ? formatDayMonthYear(chosen) : text)}
      error={answer.problem}
      required={!answer.isOptional}
      icon="calendar"
      onTap={choose}
      readOnly
    />
  );
}
