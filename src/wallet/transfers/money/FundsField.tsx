import type { Signal } from '@preact/signals';
import { translate } from '../../../core/translations/translate';
import { SelectField } from '../../../widgets/fields/SelectField';
import { type FundsQuestion, offeredChoices } from './fundsChoices';

const LABELS = {
  SOURCE_OF_FUNDS: 'TRANSFERT_PAGE.SOURCE_OF_FUND',
  PURPOSE_OF_FUNDS: 'TRANSFERT_PAGE.PURPOSE_OF_FUND',
  IRT_REASONS: 'TRANSFERT_PAGE.IRT_REASON',
} satisfies Record<FundsQuestion, string>;

interface FundsFieldProps {
  question: FundsQuestion;
  answer: Signal<string | undefined>;
  required: boolean;
}

/** Asks where money comes from, or what it is for. */
export function FundsField({ question, answer, required }: FundsFieldProps) {
  return (
    <SelectField
      label={translate(LABELS[question])}
      hint={translate('TRANSFERT_PAGE.CHOOSE')}
      options={offeredChoices(question)}
      value={answer.value}
      onChange={(choice) => {
        answer.value = choice;
      }}
      required={required}
    />
  );
}
